import { useTexts } from '../i18n/texts.ts';
import type { SuppressibleWarning } from '../state/warnings.ts';
import { DialogFrame, type DialogFrameProps } from './dialog-frame.tsx';
import { useDontShowAgain } from './use-dont-show-again.tsx';

export interface NoticeDialogProps extends Omit<DialogFrameProps, 'footer' | 'onCancel'> {
  /** A technical text, such as the error of the host. */
  readonly detail?: string;
  /** Offers "Don't show again". */
  readonly warning?: SuppressibleWarning;
  readonly onClose: () => void;
}

/** Tells something that the user has to have seen. */
export function NoticeDialog({ detail, warning, onClose, children, ...frame }: NoticeDialogProps) {
  const t = useTexts();
  const dontShowAgain = useDontShowAgain(warning);
  const close = () => {
    dontShowAgain.remember();
    onClose();
  };
  return (
    <DialogFrame
      {...frame}
      onCancel={close}
      footer={
        <button type="button" className="btn primary" autoFocus onClick={close}>
          {t('common.confirm')}
        </button>
      }
    >
      {children}
      {detail && (
        <pre className="detail" tabIndex={0}>
          {detail}
        </pre>
      )}
      {dontShowAgain.box}
    </DialogFrame>
  );
}
