/*
 * Imports images or fonts into a project and asks the user about names that are taken. A conflict
 * opens the dialog, and an answer for all holds for the rest of the run. Errors that are thrown
 * become failed results, so one bad file doesn't stop those after it.
 */
import { errorText } from '../../base/error-text.ts';
import { fileNameOf } from '../../base/file-name.ts';
import type { ResourceImportRequest, ResourceImportResult } from '../../bridge/image-operations.ts';
import { askUser } from '../controls/open-dialog.tsx';
import { t } from '../i18n/texts.ts';
import { host } from '../state/ask-host.ts';
import { design } from '../state/design-store.ts';
import { openProjectDir } from '../state/open-project-dir.ts';
import { type ConflictAnswer, ConflictDialog } from './dialogs/conflict-dialog.tsx';
import { folderTrouble } from './folder-trouble.ts';
import { type ResourceKind, resourceKinds } from './resource-kinds.ts';

export interface ImportPlace {
  readonly projectDir: string;
  /** Below the folder of all resources of the kind. */
  readonly folder: string;
}

/** Copies files into the project, one after the other. Answers what could not be imported. */
export async function importResources(
  kind: ResourceKind,
  { projectDir, folder }: ImportPlace,
  sourcePaths: readonly string[],
): Promise<readonly string[]> {
  const failures: string[] = [];
  let answerForAll: ConflictAnswer | undefined;
  for (const sourcePath of sourcePaths) {
    // Ends the run, so later files are left out even if their names are free.
    if (answerForAll === 'skipAll') break;
    const name = fileNameOf(sourcePath);
    const request = { projectDir, sourcePath, targetFolder: folder };
    // An answer for all can only be "overwriteAll" here, as "skipAll" has left the loop.
    let result = await importFile(kind, { ...request, overwrite: answerForAll !== undefined });
    if ('conflict' in result) {
      // No answer counts as cancel. Files copied before stay.
      const answer = (await askUser(ConflictDialog, { name })) ?? 'cancel';
      if (answer === 'cancel') break;
      if (answer.endsWith('All')) answerForAll = answer;
      // A skipped file is no failure and isn't logged.
      if (!answer.startsWith('overwrite')) continue;
      result = await importFile(kind, { ...request, overwrite: true });
    }
    if (!result.success) {
      const error = 'conflict' in result ? '' : folderTrouble(result);
      failures.push(`${name}: ${error}`);
      design.addLog(`${t('resource.importFailed')}: ${name}: ${error}`, 'error');
    }
  }
  return failures;
}

async function importFile(
  kind: ResourceKind,
  request: ResourceImportRequest,
): Promise<ResourceImportResult> {
  try {
    const result = await resourceKinds[kind].importFile(host(), request);
    if (result.success) {
      const name = result.relativePath;
      // Another project may have been opened while the host was copying, and its assets must not
      // gain this file.
      if (openProjectDir() === request.projectDir) {
        if (kind === 'image') design.addImageAsset(name);
        else design.addFontAsset(name);
      }
      design.addLog(t(`logs.${kind}.imported`, { name }));
    }
    return result;
  } catch (error) {
    return { success: false, error: errorText(error) };
  }
}
