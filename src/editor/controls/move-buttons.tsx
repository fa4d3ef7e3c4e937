import { ChevronDown, ChevronUp } from 'lucide-react';
import { useTexts } from '../i18n/texts.ts';
import { IconButton } from './icon-button.tsx';
import './move-buttons.css';

export interface MoveButtonsProps {
  readonly canMoveUp: boolean;
  readonly canMoveDown: boolean;
  readonly onMoveUp: () => void;
  readonly onMoveDown: () => void;
}

/** Moves an entry of a list whose order counts. */
export function MoveButtons({ canMoveUp, canMoveDown, onMoveUp, onMoveDown }: MoveButtonsProps) {
  const t = useTexts();
  return (
    <span className="move-buttons">
      <IconButton label={t('common.moveUp')} disabled={!canMoveUp} onClick={onMoveUp}>
        <ChevronUp size={12} />
      </IconButton>
      <IconButton label={t('common.moveDown')} disabled={!canMoveDown} onClick={onMoveDown}>
        <ChevronDown size={12} />
      </IconButton>
    </span>
  );
}
