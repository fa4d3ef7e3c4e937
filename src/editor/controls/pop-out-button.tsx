import { PictureInPicture2 } from 'lucide-react';
import { useUiLanguage } from '../i18n/texts.ts';

export interface PopOutButtonProps {
  readonly label: string;
  /** There is room for no more than the Chinese label. */
  readonly isNarrow?: boolean;
  readonly onClick: () => void;
}

/** Gives a panel a window of its own. */
export function PopOutButton({ label, isNarrow = false, onClick }: PopOutButtonProps) {
  const isIconOnly = useUiLanguage().startsWith('en') && isNarrow;
  return (
    <button
      type="button"
      className={`btn ghost small ${isIconOnly ? 'icon' : ''}`}
      title={label}
      aria-label={label}
      onClick={onClick}
    >
      <PictureInPicture2 size={14} />
      {!isIconOnly && label}
    </button>
  );
}
