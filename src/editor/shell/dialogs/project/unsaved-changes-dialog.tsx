import { useState } from 'react';
import { useShallow } from 'zustand/react/shallow';
import { DialogFrame } from '../../../controls/dialog-frame.tsx';
import type { OpenedDialogProps } from '../../../controls/open-dialog.tsx';
import { useTexts } from '../../../i18n/texts.ts';
import {
  hasUnconfirmedEntry,
  hasUnfinishedAction,
  unsavedCustomFiles,
} from '../../../state/unsaved-work.ts';
import { useDesign } from '../../../state/use-design.ts';
import { useSaveTrouble } from '../../project-actions/save-trouble.ts';

interface UnsavedChangesProps extends OpenedDialogProps<'saved' | 'discarded'> {
  /** The dialog stays when there is still something to decide about afterwards. */
  readonly onSave: () => Promise<boolean>;
}

/** Asks what becomes of the changes before another project takes the place of this one. */
export function UnsavedBeforeSwitch(props: UnsavedChangesProps) {
  return <UnsavedChangesDialog {...props} isExiting={false} />;
}

/**
 * Asks what becomes of the changes before the window closes, which can happen while the question
 * about another project is open.
 */
export function UnsavedBeforeClosing(props: UnsavedChangesProps) {
  return <UnsavedChangesDialog {...props} isExiting />;
}

interface UnsavedChangesDialogProps extends UnsavedChangesProps {
  /** The window is closed, not just this project. */
  readonly isExiting: boolean;
}

function UnsavedChangesDialog({ isExiting, onSave, onClose }: UnsavedChangesDialogProps) {
  const t = useTexts();
  const name = useDesign((state) => state.kzProject?.projectInfo.name);
  const customFiles = useDesign(useShallow(unsavedCustomFiles));
  const hasAction = useDesign(hasUnfinishedAction);
  const hasEntry = useDesign(hasUnconfirmedEntry);
  const trouble = useSaveTrouble();
  const [isSaving, setIsSaving] = useState(false);
  const save = async () => {
    setIsSaving(true);
    if (await onSave()) onClose('saved');
    else setIsSaving(false);
  };
  // Once the file is being written, it is too late to stay.
  const cancel = () => {
    if (!isSaving) onClose();
  };
  return (
    <DialogFrame
      heading={t('unsaved.title')}
      subtext={t(isExiting ? 'unsaved.description' : 'unsaved.switchDescription', {
        name: name || t('unsaved.unnamedProject'),
      })}
      onCancel={cancel}
      footer={
        <>
          <button type="button" className="btn" disabled={isSaving} onClick={cancel}>
            {t('common.cancel')}
          </button>
          <button
            type="button"
            className="btn"
            disabled={isSaving}
            onClick={() => onClose('discarded')}
          >
            {t('unsaved.discard')}
          </button>
          <button
            type="button"
            className="btn primary"
            autoFocus
            disabled={isSaving}
            onClick={() => void save()}
          >
            {t(isExiting && !isSaving ? 'unsaved.save' : 'common.save')}
          </button>
        </>
      }
    >
      {customFiles.length > 0 && <p className="detail">{customFiles.join('\n')}</p>}
      {hasAction && <p>{t('unsaved.openAction')}</p>}
      {hasEntry && <p>{t('unsaved.openEntry')}</p>}
      {trouble && (
        <p role="alert" className="error">
          {trouble.explanation}
        </p>
      )}
    </DialogFrame>
  );
}
