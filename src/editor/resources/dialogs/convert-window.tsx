import type { ReactNode } from 'react';
import { ConfirmButtons } from '../../controls/confirm-buttons.tsx';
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
        <ConfirmButtons
          canConfirm={isReady}
          isBusy={isBusy}
          onCancel={frame.onClose}
          onConfirm={onConfirm}
        >
          {t('resource.confirm')}
        </ConfirmButtons>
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
