import { NoticeDialog } from '../../../controls/notice-dialog.tsx';
import { SuccessWindow } from '../../../controls/success-window.tsx';
import { useTexts } from '../../../i18n/texts.ts';
import { shellStore, useShell } from '../../shell-store.ts';
import { ShortcutsDialog } from '../../shortcuts/shortcuts-dialog.tsx';
import { AboutDialog } from './about-dialog.tsx';
import { DocumentDialog } from './document-dialog.tsx';

/** What the Help menu opens. */
export function HelpDialogs() {
  const t = useTexts();
  const {
    isShortcutsOpen,
    exportedLogs,
    manualFailure,
    isLicensesOpen,
    changelogFile,
    isAboutOpen,
  } = useShell((state) => state);
  return (
    <>
      {manualFailure !== null && (
        <NoticeDialog
          heading={t('menu.helpManual')}
          subtext={manualFailure}
          onClose={() => shellStore.setState({ manualFailure: null })}
        />
      )}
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
      <DocumentDialog
        open={isLicensesOpen}
        title={t('menu.helpLicenses')}
        source="getLicenseText"
        filename="LICENSES.txt"
        onClose={() => shellStore.setState({ isLicensesOpen: false })}
      />
      <DocumentDialog
        open={changelogFile !== null}
        title={t('menu.helpChangelog')}
        source="getChangelogText"
        filename={changelogFile ?? ''}
        onClose={() => shellStore.setState({ changelogFile: null })}
      />
      <AboutDialog open={isAboutOpen} onClose={() => shellStore.setState({ isAboutOpen: false })} />
    </>
  );
}
