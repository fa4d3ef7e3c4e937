import { useState } from 'react';
import { useTexts } from '../i18n/texts.ts';
import { ConfirmButtons } from './confirm-buttons.tsx';
import { DialogFrame } from './dialog-frame.tsx';
import { FloatingWindow, type FloatingWindowProps } from './floating-window.tsx';

export interface DraftWindowProps extends Omit<
  FloatingWindowProps,
  'open' | 'onOpenChange' | 'footer'
> {
  /** Closing would lose something. */
  readonly isDirty: boolean;
  /** The group of the dictionary that asks what to do then. */
  readonly texts: 'colorPicker' | 'properties.imagePicker';
  readonly onConfirm: () => void;
  readonly onClose: () => void;
}

/** A picker's window, open for as long as it is mounted. Its owner gets the choice on OK. */
export function DraftWindow({ isDirty, texts, onConfirm, onClose, ...frame }: DraftWindowProps) {
  const t = useTexts();
  const [isAsking, setIsAsking] = useState(false);
  const stay = () => setIsAsking(false);
  const close = () => (isDirty ? setIsAsking(true) : onClose());
  const confirm = () => {
    onConfirm();
    onClose();
  };
  return (
    <>
      <FloatingWindow
        {...frame}
        open
        isBesideField
        onOpenChange={close}
        footer={<ConfirmButtons onCancel={close} onConfirm={confirm} />}
      />
      {isAsking && (
        <DialogFrame
          heading={t(`${texts}.unsavedTitle`)}
          subtext={t(`${texts}.unsavedConfirm`)}
          onCancel={stay}
          footer={
            <>
              <button type="button" className="btn" onClick={stay}>
                {t('common.cancel')}
              </button>
              <button type="button" className="btn" onClick={onClose}>
                {t(`${texts}.discardChanges`)}
              </button>
              <button type="button" className="btn primary" autoFocus onClick={confirm}>
                {t(`${texts}.saveAndClose`)}
              </button>
            </>
          }
        />
      )}
    </>
  );
}
