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

/** Moves an entry of a list whose order counts. A button at the end of its way keeps the focus. */
export function MoveButtons({ canMoveUp, canMoveDown, onMoveUp, onMoveDown }: MoveButtonsProps) {
  const t = useTexts();
  return (
    <span className="move-buttons">
      <IconButton
        label={t('common.moveUp')}
        aria-disabled={!canMoveUp}
        onClick={() => canMoveUp && onMoveUp()}
      >
        <ChevronUp size={12} />
      </IconButton>
      <IconButton
        label={t('common.moveDown')}
        aria-disabled={!canMoveDown}
        onClick={() => canMoveDown && onMoveDown()}
      >
        <ChevronDown size={12} />
      </IconButton>
    </span>
  );
}
