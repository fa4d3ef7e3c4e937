/*
 * Has the host copy a font file into the open project, then enters it among the design's fonts and
 * hands its relative path to the caller. The hook keeps what a dialog has to show, a conflicting
 * file and an error text, and a helper turns a failing host into an ordinary result.
 */
import { useState } from 'react';
import { errorText } from '../../../base/error-text.ts';
import type { SystemFontImportRequest } from '../../../bridge/font-operations.ts';
import type { ResourceImportResult } from '../../../bridge/image-operations.ts';
import { useTexts } from '../../i18n/texts.ts';
import { useProjectDir } from '../../preview/use-project-dir.ts';
import { design } from '../../state/design-store.ts';
import { hostApi } from '../../state/host-api.ts';
import { openProjectDir } from '../../state/open-project-dir.ts';

export type ConflictAnswer = Pick<SystemFontImportRequest, 'overwrite' | 'renameOnConflict'>;

/** Copies a font of the system into the project, which is the only place that it is used from. */
export function useSystemFontImport(onImported: (path: string) => void) {
  const t = useTexts();
  const projectDir = useProjectDir();
  /** The project has another font of that name. */
  const [conflict, setConflict] = useState<string>();
  const [error, setError] = useState('');
  const importFont = async (filePath: string, answer?: ConflictAnswer) => {
    setError('');
    if (!projectDir) return setError(t('resource.projectRequired'));
    const result = await requestImport({ projectDir, filePath, ...answer });
    // Another project may have been opened during the wait, and its design must not get this font.
    if (openProjectDir() !== projectDir) return;
    // The path is kept so that the same file can be imported again with an answer; a result
    // without a conflict withdraws the question.
    setConflict('conflict' in result ? filePath : undefined);
    if ('error' in result) setError(`${t('resource.importFailed')}: ${result.error}`);
    if (!result.success) return;
    design.addFontAsset(result.relativePath);
    onImported(result.relativePath);
  };
  return { conflict, error, importFont, cancel: () => setConflict(undefined) };
}

async function requestImport(request: SystemFontImportRequest): Promise<ResourceImportResult> {
  try {
    return (await hostApi()?.fontImportSystem(request)) ?? { success: false, error: 'no host' };
  } catch (error) {
    return { success: false, error: errorText(error) };
  }
}
