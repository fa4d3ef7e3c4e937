import { useTexts } from '../i18n/texts.ts';
import type { SuppressibleWarning } from '../state/warnings.ts';
import { DialogFrame, type DialogFrameProps } from './dialog-frame.tsx';
import { useDontShowAgain } from './use-dont-show-again.tsx';

export interface ConfirmDialogProps extends Omit<DialogFrameProps, 'footer' | 'onCancel'> {
  /** What the user agrees to: "Continue" unless something better fits. */
  readonly confirmLabel?: string;
  readonly isDestructive?: boolean;
  /** Offers "Don't show again". Whoever asks looks at `isWarningSuppressed` first. */
  readonly warning?: SuppressibleWarning;
  readonly onAnswer: (goOn: boolean) => void;
}

/** Asks whether to go on, for as long as it is mounted. Code without a place on the page uses `askUser`. */
export function ConfirmDialog({
  confirmLabel,
  isDestructive = false,
  warning,
  onAnswer,
  children,
  ...frame
}: ConfirmDialogProps) {
  const t = useTexts();
  const dontShowAgain = useDontShowAgain(warning);
  const cancel = () => onAnswer(false);
  const goOn = () => {
    dontShowAgain.remember();
    onAnswer(true);
  };
  return (
    <DialogFrame
      {...frame}
      onCancel={cancel}
      footer={
        <>
          <button type="button" className="btn" autoFocus={isDestructive} onClick={cancel}>
            {t('common.cancel')}
          </button>
          <button
            type="button"
            className={`btn primary ${isDestructive ? 'danger' : ''}`}
            autoFocus={!isDestructive}
            onClick={goOn}
          >
            {confirmLabel ?? t('common.continue')}
          </button>
        </>
      }
    >
      {children}
      {dontShowAgain.box}
    </DialogFrame>
  );
}
