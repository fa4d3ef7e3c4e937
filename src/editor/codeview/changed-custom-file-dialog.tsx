import { ConfirmDialog } from '../controls/confirm-dialog.tsx';
import { askUser, type OpenedDialogProps } from '../controls/open-dialog.tsx';
import { useTexts } from '../i18n/texts.ts';

/** Asks before a save replaces what somebody else has written to a file with the user's own code. */
export const confirmOverwrite = (path: string) => askUser(ChangedCustomFileDialog, { path });

interface ChangedCustomFileDialogProps extends OpenedDialogProps<boolean> {
  readonly path: string;
}

function ChangedCustomFileDialog({ path, onClose }: ChangedCustomFileDialogProps) {
  const t = useTexts();
  return (
    <ConfirmDialog
      tone="warning"
      heading={t('changedFile.customTitle')}
      subtext={t('changedFile.customDescription')}
      confirmLabel={t('changedFile.overwrite')}
      isDestructive
      onAnswer={onClose}
    >
      <p className="detail">{path}</p>
    </ConfirmDialog>
  );
}
