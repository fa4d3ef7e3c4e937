import { useState } from 'react';
import { errorText } from '../../base/error-text.ts';
import { useTexts } from '../i18n/texts.ts';
import { host } from '../state/ask-host.ts';
import { design } from '../state/design-store.ts';

/** Saves the firmware project of an example, where the user wants it. */
export function useFirmwareDownload() {
  const t = useTexts();
  const [savingId, setSavingId] = useState<string>();
  const [savedPath, setSavedPath] = useState<string>();
  const save = async (id: string) => {
    const answer = await host().exampleDownloadFirmware({ id });
    if ('canceled' in answer) return;
    if (!answer.success) throw new Error(answer.error);
    setSavedPath(answer.savedPath);
    design.addLog(`${t('welcome.exampleFirmwareDownloadSuccess')}: ${answer.savedPath}`);
  };
  return {
    savingId,
    savedPath,
    forget: () => setSavedPath(undefined),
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
