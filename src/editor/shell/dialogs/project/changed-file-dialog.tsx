import { DialogFrame } from '../../../controls/dialog-frame.tsx';
import type { OpenedDialogProps } from '../../../controls/open-dialog.tsx';
import { useTexts } from '../../../i18n/texts.ts';

/** What becomes of a project file that somebody else has changed. */
type ChangedFileAnswer = 'overwrite' | 'save-as' | 'cancel';

interface ChangedFileDialogProps extends OpenedDialogProps<ChangedFileAnswer> {
  readonly filePath: string;
}

/** Asks before a save replaces what somebody else has written to the project file. */
export function ChangedFileDialog({ filePath, onClose }: ChangedFileDialogProps) {
  const t = useTexts();
  const button = (answer: ChangedFileAnswer, className: string, label: string) => (
    <button
      type="button"
      className={`btn ${className}`}
      autoFocus={answer === 'save-as'}
      onClick={() => onClose(answer)}
    >
      {label}
    </button>
  );
  return (
    <DialogFrame
      tone="warning"
      heading={t('changedFile.title')}
      subtext={t('changedFile.description')}
      onCancel={() => onClose('cancel')}
      footer={
        <>
          {button('cancel', '', t('common.cancel'))}
          {button('overwrite', 'danger', t('changedFile.overwrite'))}
          {button('save-as', 'primary', t('menu.saveAs'))}
        </>
      }
    >
      <p className="detail">{filePath}</p>
    </DialogFrame>
  );
}
