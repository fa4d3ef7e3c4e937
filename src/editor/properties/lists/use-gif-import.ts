import { useState } from 'react';
import { errorText } from '../../../base/error-text.ts';
import { useTexts } from '../../i18n/texts.ts';
import { useProjectDir } from '../../preview/use-project-dir.ts';
import { hostApi } from '../../state/host-api.ts';

/** Takes a GIF apart into images of the project, one a frame. */
export function useGifImport(onImported: (paths: readonly string[]) => void) {
  const t = useTexts();
  const projectDir = useProjectDir();
  const [isImporting, setIsImporting] = useState(false);
  const [error, setError] = useState('');

  const importFrames = async (sourcePath: string) => {
    const api = hostApi();
    if (!api || !projectDir) return;
    const answer = await api.imageImportGifFrames({ projectDir, sourcePath, targetFolder: '' });
    if (answer.success && answer.relativePaths.length > 0) onImported(answer.relativePaths);
    else setError((!answer.success && answer.error) || t('properties.animimg.importGifFailed'));
  };
  const importGif = async () => {
    const choice = projectDir && (await hostApi()?.imageSelectSource());
    if (!choice || choice.canceled) return;
    if (!/\.gif$/i.test(choice.filePath)) return setError(t('properties.animimg.importGifNotGif'));
    setError('');
    setIsImporting(true);
    await importFrames(choice.filePath)
      .catch((failure) => setError(errorText(failure)))
      .finally(() => setIsImporting(false));
  };
  return { isImporting, error, importGif: () => void importGif() };
}
