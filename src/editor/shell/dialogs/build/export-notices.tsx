import { NoticeDialog } from '../../../controls/notice-dialog.tsx';
import { SuccessWindow } from '../../../controls/success-window.tsx';
import { useTexts } from '../../../i18n/texts.ts';
import { design } from '../../../state/design-store.ts';
import { useDesign } from '../../../state/use-design.ts';
import { shellStore, useShell } from '../../shell-store.ts';

export function ExportProjectErrorDialog() {
  const t = useTexts();
  const message = useDesign((state) => state.exportProjectErrorMessage);
  if (message === null) return null;
  return (
    <NoticeDialog
      heading={t('exportProjectErrorDialog.title')}
      subtext={t('exportProjectErrorDialog.description')}
      detail={message}
      onClose={design.clearExportProjectError}
    />
  );
}

/** Tells where the project went, and whether a code editor shows it. */
export function ExportSuccessWindow() {
  const t = useTexts();
  const exported = useShell((state) => state.exportedProject);
  const isFolder = exported?.target === 'vscode';
  const { editorName: editor, editorLaunched } = exported ?? {};
  const editorFailure = editor
    ? t('projectExport.editorLaunchFailed', { editor })
    : t('projectExport.editorNotFound');
  return (
    <SuccessWindow
      title={t('projectExport.successTitle')}
      message={t(isFolder ? 'projectExport.successMessageFolder' : 'projectExport.successMessage')}
      note={editorLaunched && editor ? t('projectExport.editorOpened', { editor }) : undefined}
      warnings={[
        ...(isFolder && !editorLaunched ? [editorFailure] : []),
        ...(exported?.gaps ?? []),
      ]}
      pathLabel={t(
        isFolder ? 'projectExport.exportedFolderPath' : 'projectExport.exportedFilePath',
      )}
      path={exported?.filePath}
      openFolderLabel={t('projectExport.openExportFolder')}
      onClose={() => shellStore.setState({ exportedProject: undefined })}
    />
  );
}
