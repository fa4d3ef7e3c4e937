import type { ReactNode } from 'react';
import { DialogWindow, type DialogWindowProps } from '../../controls/dialog-window.tsx';
import { useTexts } from '../../i18n/texts.ts';

export interface ConvertWindowProps extends Omit<DialogWindowProps, 'footer' | 'children'> {
  readonly isBusy: boolean;
  readonly isReady: boolean;
  readonly error: string;
  readonly onConfirm: () => void;
  readonly children: ReactNode;
}

/** What the windows for a single conversion have in common. */
export function ConvertWindow({
  isBusy,
  isReady,
  error,
  onConfirm,
  children,
  ...frame
}: ConvertWindowProps) {
  const t = useTexts();
  return (
    <DialogWindow
      {...frame}
      footer={
        <>
          <button type="button" className="btn" disabled={isBusy} onClick={frame.onClose}>
            {t('resource.cancel')}
          </button>
          <button
            type="button"
            className="btn primary"
            disabled={isBusy || !isReady}
            onClick={onConfirm}
          >
            {t('resource.confirm')}
          </button>
        </>
      }
    >
      {children}
      {error && (
        <p role="alert" className="error">
          {error}
        </p>
      )}
    </DialogWindow>
  );
}
