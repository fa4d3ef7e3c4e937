import type { ReactNode } from 'react';
import { useTexts } from '../i18n/texts.ts';

interface ConfirmButtonsProps {
  readonly onCancel: () => void;
  readonly onConfirm: () => void;
  readonly canConfirm?: boolean;
  /** What was confirmed is under way, and can't be cancelled. The focus stays meanwhile. */
  readonly isBusy?: boolean;
  /** What the second button does, when it is more than a confirmation. */
  readonly children?: ReactNode;
}

/** The foot of a window that does something when its user agrees. */
export function ConfirmButtons({
  onCancel,
  onConfirm,
  canConfirm = true,
  isBusy = false,
  children,
}: ConfirmButtonsProps) {
  const t = useTexts();
  return (
    <>
      <button
        type="button"
        className="btn"
        aria-disabled={isBusy}
        onClick={() => !isBusy && onCancel()}
      >
        {t('common.cancel')}
      </button>
      <button
        type="button"
        className="btn primary"
        disabled={!canConfirm}
        aria-disabled={isBusy}
        onClick={() => !isBusy && onConfirm()}
      >
        {children ?? t('common.confirm')}
      </button>
    </>
  );
}
