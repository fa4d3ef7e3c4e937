import { SuccessWindow } from '../controls/success-window.tsx';
import { useTexts } from '../i18n/texts.ts';
import { NonAsciiPathDialog } from '../projects/non-ascii-path-dialog.tsx';
import { projectCommands } from './commands/project-commands.tsx';
import { LeavingDialogs } from './project-actions/leaving-dialogs.tsx';
import { shellStore, useShell } from './shell-store.ts';
import { ShortcutsDialog } from './shortcuts/shortcuts-dialog.tsx';

/** What the menus and actions open over the page. */
export function AppDialogs() {
  const t = useTexts();
  const { exportedLogs, isShortcutsOpen } = useShell((state) => state);
  return (
    <>
      <LeavingDialogs />
      <RefusedPathDialog />
      <ShortcutsDialog
        open={isShortcutsOpen}
        onClose={() => shellStore.setState({ isShortcutsOpen: false })}
      />
      <SuccessWindow
        title={t('logs.exportSuccessTitle')}
        message={t('logs.exportSuccessMessage')}
        pathLabel={t('logs.exportedFilePath')}
        path={exportedLogs}
        openFolderLabel={t('logs.openExportFolder')}
        onClose={() => shellStore.setState({ exportedLogs: undefined })}
      />
    </>
  );
}

/** Another project can be chosen where this one was. */
function RefusedPathDialog() {
  const refused = useShell((state) => state.refusedPath);
  const close = () => shellStore.setState({ refusedPath: null });
  const reselect = () => {
    close();
    if (refused?.source === 'recent') projectCommands.recent.run();
    else projectCommands.open.run();
  };
  return <NonAsciiPathDialog filePath={refused?.filePath} onReselect={reselect} onCancel={close} />;
}
