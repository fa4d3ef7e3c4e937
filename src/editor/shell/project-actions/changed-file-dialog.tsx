import { ConfirmDialog } from '../../controls/confirm-dialog.tsx';
import { DialogFrame } from '../../controls/dialog-frame.tsx';
import { usePrompt } from '../../state/prompt-slot.ts';
import { useTexts } from '../../i18n/texts.ts';
import { setChangedCustomFileOpener } from '../../state/save-custom-files.ts';
import { useDesign } from '../../state/use-design.ts';
import { type ChangedFileAnswer, setChangedFileOpener } from './changed-file-question.ts';

/** Asks before a save replaces what somebody else has written to the project file. */
export function ChangedFileDialog() {
  const t = useTexts();
  const filePath = useDesign((state) => state.projectFilePath) ?? '';
  const asked = usePrompt(setChangedFileOpener, 'cancel');
  if (!asked) return null;
  const button = (answer: ChangedFileAnswer, className: string, label: string) => (
    <button
      type="button"
      className={`btn ${className}`}
      autoFocus={answer === 'save-as'}
      onClick={() => asked.answer(answer)}
    >
      {label}
    </button>
  );
  return (
    <DialogFrame
      tone="warning"
      heading={t('changedFile.title')}
      subtext={t('changedFile.description')}
      onCancel={() => asked.answer('cancel')}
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

/** The same for a file with the user's own code, whose text stays in the editor until then. */
export function ChangedCustomFileDialog() {
  const t = useTexts();
  const asked = usePrompt(setChangedCustomFileOpener, false);
  return (
    asked && (
      <ConfirmDialog
        tone="warning"
        heading={t('changedFile.customTitle')}
        subtext={t('changedFile.customDescription')}
        confirmLabel={t('changedFile.overwrite')}
        isDestructive
        onAnswer={asked.answer}
      >
        <p className="detail">{asked.question}</p>
      </ConfirmDialog>
    )
  );
}
