import { RotateCcw } from 'lucide-react';
import { IconButton } from '../controls/icon-button.tsx';
import { useTexts } from '../i18n/texts.ts';

export interface ResetButtonProps {
  readonly onClick: () => void;
  readonly title?: string;
}

/** Takes a value back to its default. Stands beside values that have another one. */
export function ResetButton({ onClick, title }: ResetButtonProps) {
  const t = useTexts();
  return (
    <IconButton
      label={title ?? t('properties.resetProp')}
      className="small reset"
      onClick={(event) => {
        event.stopPropagation();
        onClick();
      }}
    >
      <RotateCcw size={12} />
    </IconButton>
  );
}
