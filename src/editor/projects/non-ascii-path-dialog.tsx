/*
 * Tells that a project can't be opened from its path, shows that path, and turns the answer into
 * either choosing again or giving up.
 */
import { ConfirmDialog } from '../controls/confirm-dialog.tsx';
import { useTexts } from '../i18n/texts.ts';

export interface NonAsciiPathDialogProps {
  /** The project that was not opened. The dialog is open while there is one. */
  readonly filePath: string | undefined;
  readonly onReselect: () => void;
  readonly onCancel: () => void;
}

export function NonAsciiPathDialog({ filePath, onReselect, onCancel }: NonAsciiPathDialogProps) {
  const t = useTexts();
  // Comes after useTexts because React needs the same hooks on each render, whether or not the
  // dialog is shown.
  if (filePath === undefined) return null;
  return (
    <ConfirmDialog
      tone="warning"
      heading={t('openProjectPathCheck.title')}
      subtext={t('openProjectPathCheck.description')}
      confirmLabel={t('openProjectPathCheck.reselect')}
      onAnswer={(reselects) => (reselects ? onReselect() : onCancel())}
    >
      <div className="detail">{filePath}</div>
    </ConfirmDialog>
  );
}
