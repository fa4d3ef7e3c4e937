/*
 * Shows how a project export ended: an error dialog with the message as its detail, or a success
 * window with the path. The success window chooses its wording by the export target and adds
 * warnings about the code editor and the gaps of the export. Both only display their props and
 * keep no state.
 */
import type {
  ExportedProject,
  ExportRequest,
} from '../../../../bridge/project-export-operations.ts';
import { NoticeDialog } from '../../../controls/notice-dialog.tsx';
import type { OpenedDialogProps } from '../../../controls/open-dialog.tsx';
import { SuccessWindow } from '../../../controls/success-window.tsx';
import { useTexts } from '../../../i18n/texts.ts';

interface ExportProjectErrorDialogProps extends OpenedDialogProps {
  readonly message: string;
}

export function ExportProjectErrorDialog({ message, onClose }: ExportProjectErrorDialogProps) {
  const t = useTexts();
  return (
    <NoticeDialog
      heading={t('exportProjectErrorDialog.title')}
      subtext={t('exportProjectErrorDialog.description')}
      detail={message}
      onClose={onClose}
    />
  );
}

interface ExportSuccessWindowProps
  extends ExportedProject, Pick<ExportRequest, 'target'>, OpenedDialogProps {
  /** What the export lacks, and what its code lacks of the design. */
  readonly gaps: readonly string[];
}

/** Tells where the project went, and whether a code editor shows it. */
export function ExportSuccessWindow({
  target,
  filePath,
  editorName: editor,
  editorLaunched,
  gaps,
  onClose,
}: ExportSuccessWindowProps) {
  const t = useTexts();
  // The 'vscode' target is reported as a folder, any other as a file. The message, the path label
  // and the editor notes all depend on this.
  const isFolder = target === 'vscode';
  // A known editor name means that one was found but didn't start; no name means none was found.
  // The text is always worked out, but used only for a folder whose editor wasn't launched.
  const editorFailure = editor
    ? t('projectExport.editorLaunchFailed', { editor })
    : t('projectExport.editorNotFound');
  // With target 'vscode', no editor and two gaps there are three warnings, the editor's first.
  // With another target and the same gaps there are two, as no editor was expected.
  return (
    <SuccessWindow
      title={t('projectExport.successTitle')}
      message={t(isFolder ? 'projectExport.successMessageFolder' : 'projectExport.successMessage')}
      note={editorLaunched && editor ? t('projectExport.editorOpened', { editor }) : undefined}
      warnings={[...(isFolder && !editorLaunched ? [editorFailure] : []), ...gaps]}
      pathLabel={t(
        isFolder ? 'projectExport.exportedFolderPath' : 'projectExport.exportedFilePath',
      )}
      path={filePath}
      openFolderLabel={t('projectExport.openExportFolder')}
      onClose={onClose}
    />
  );
}
