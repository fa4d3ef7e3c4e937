import { use, useEffect, useEffectEvent, useState } from 'react';
import { useTexts } from '../i18n/texts.ts';
import type { DesignState } from '../state/design-state.ts';
import { design, designStore } from '../state/design-store.ts';
import { ConfirmButtons } from './confirm-buttons.tsx';
import { DialogFrame } from './dialog-frame.tsx';
import { FloatingWindow, type FloatingWindowProps } from './floating-window.tsx';
import { LeftWindow } from './lasting-windows.tsx';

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

/**
 * A picker's window, open for as long as it is mounted. Its owner gets the choice on OK, even when
 * the user has turned to something else.
 */
export function DraftWindow({ isDirty, texts, onConfirm, onClose, ...frame }: DraftWindowProps) {
  const t = useTexts();
  const [isAsking, setIsAsking] = useState(false);
  const [screenId] = useState(() => designStore.getState().activeScreenId);
  const takeOff = use(LeftWindow);
  const end = takeOff ?? onClose;
  const stay = () => setIsAsking(false);
  const close = () => (isDirty ? setIsAsking(true) : end());
  const confirm = () => {
    editOnScreen(screenId, onConfirm, leftAt);
    end();
  };
  // Once its field is gone, the window closes as if the user had closed it.
  const [leftAt, setLeftAt] = useState<DesignState>();
  if (takeOff && !leftAt) {
    setLeftAt(designStore.getState());
    setIsAsking(isDirty);
  }
  const closeClean = useEffectEvent(() => isDirty || takeOff?.());
  useEffect(() => void closeClean(), [leftAt]);
  usePickerDraft(isDirty, confirm);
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
              <button type="button" className="btn" onClick={end}>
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

/**
 * Nothing but the edited screen can be changed, and the user may have gone on to another one. A field
 * that is gone since `leftAt` knows its widget as it was then.
 */
function editOnScreen(screenId: string, edit: () => void, leftAt?: DesignState): void {
  const shown = designStore.getState();
  const isElsewhere = screenId !== shown.activeScreenId;
  if (isElsewhere) design.switchScreen(screenId);
  const present = designStore.getState();
  edit();
  if (leftAt) design.keepEditsSince(leftAt, present);
  if (isElsewhere) design.returnToDocument(shown);
}

/** Lets the editor ask about the choice before the project closes. */
function usePickerDraft(isDirty: boolean, onConfirm: () => void): void {
  const confirm = useEffectEvent(onConfirm);
  useEffect(() => {
    if (!isDirty) return;
    const draft = () => confirm();
    design.addPickerDraft(draft);
    return () => design.removePickerDraft(draft);
  }, [isDirty]);
}
