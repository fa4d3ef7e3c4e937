import { NoticeDialog } from '../../../controls/notice-dialog.tsx';
import type { OpenedDialogProps } from '../../../controls/open-dialog.tsx';
import { SuccessWindow } from '../../../controls/success-window.tsx';
import { useTexts } from '../../../i18n/texts.ts';

interface ManualFailureDialogProps extends OpenedDialogProps {
  readonly message: string;
}

export function ManualFailureDialog({ message, onClose }: ManualFailureDialogProps) {
  const t = useTexts();
  return <NoticeDialog heading={t('menu.helpManual')} subtext={message} onClose={onClose} />;
}

interface ExportedLogsWindowProps extends OpenedDialogProps {
  readonly path: string;
}

/** Tells where the log files were written to. */
export function ExportedLogsWindow({ path, onClose }: ExportedLogsWindowProps) {
  const t = useTexts();
  return (
    <SuccessWindow
      title={t('logs.exportSuccessTitle')}
      message={t('logs.exportSuccessMessage')}
      pathLabel={t('logs.exportedFilePath')}
      path={path}
      openFolderLabel={t('logs.openExportFolder')}
      onClose={onClose}
    />
  );
}
