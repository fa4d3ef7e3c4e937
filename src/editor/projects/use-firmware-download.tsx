import { useState } from 'react';
import { errorText } from '../../base/error-text.ts';
import { openDialog, type OpenedDialogProps } from '../controls/open-dialog.tsx';
import { SuccessWindow } from '../controls/success-window.tsx';
import { useTexts } from '../i18n/texts.ts';
import { host } from '../state/ask-host.ts';
import { design } from '../state/design-store.ts';

/** Saves the firmware project of an example, where the user wants it. */
export function useFirmwareDownload() {
  const t = useTexts();
  const [savingId, setSavingId] = useState<string>();
  const save = async (id: string) => {
    const answer = await host().exampleDownloadFirmware({ id });
    if ('canceled' in answer) return;
    if (!answer.success) throw new Error(answer.error);
    openDialog(FirmwareDownloadedDialog, { path: answer.savedPath });
    design.addLog(`${t('welcome.exampleFirmwareDownloadSuccess')}: ${answer.savedPath}`);
  };
  return {
    savingId,
    async download(id: string) {
      setSavingId(id);
      await save(id).catch((error: unknown) =>
        design.addLog(
          `${t('welcome.exampleFirmwareDownloadFailed')}: ${errorText(error)}`,
          'error',
        ),
      );
      setSavingId(undefined);
    },
  };
}

interface FirmwareDownloadedDialogProps extends OpenedDialogProps {
  readonly path: string;
}

function FirmwareDownloadedDialog({ path, onClose }: FirmwareDownloadedDialogProps) {
  const t = useTexts();
  return (
    <SuccessWindow
      title={t('welcome.exampleFirmwareDownloadSuccessTitle')}
      message={t('welcome.exampleFirmwareDownloadSuccessMessage')}
      pathLabel={t('welcome.exampleFirmwareDownloadedFilePath')}
      path={path}
      openFolderLabel={t('welcome.exampleFirmwareOpenFolder')}
      onClose={onClose}
    />
  );
}
