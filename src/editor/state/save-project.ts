import type { Api } from '../../bridge/api.ts';
import type { HostResult } from '../../bridge/host-result.ts';
import { changedOnDisk } from '../../bridge/project-operations.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { t, type TextKey } from '../i18n/texts.ts';
import { askHost, logFailure } from './ask-host.ts';
import { design, designStore } from './design-store.ts';
import { projectSnapshot } from './snapshots.ts';

// Saving as far as it needs no answer from the user.

export type SaveOutcome = 'skipped' | 'saved' | 'failed';

/** Leaves a text that is being typed alone, and asks nothing by itself: it may run at any time. */
export async function saveProjectIfDirty(savedText: TextKey): Promise<SaveOutcome> {
  const { isProjectDirty, projectFilePath } = designStore.getState();
  if (!isProjectDirty || !projectFilePath) return 'skipped';
  if (!(await saveToFile())) return 'failed';
  design.addLog(t(savedText));
  return 'saved';
}

/**
 * Makes sure that the project file holds the design that is built. Without changes it isn't
 * written, but what somebody else has written there is told as by a save.
 */
export async function saveForBuild(): Promise<boolean> {
  const outcome = await saveProjectIfDirty('logs.projectSaved');
  const { projectFilePath } = designStore.getState();
  if (outcome !== 'skipped' || !projectFilePath) return outcome !== 'failed';
  const answer = await askHost((api) => api.checkProjectFile(projectFilePath));
  if (answer.success) design.setSaveError(null);
  else tellSaveError(answer.error);
  return answer.success;
}

/** Writes the project file, whether there are changes or not. `saveError` tells why it failed. */
export function saveToFile(): Promise<boolean> {
  const filePath = designStore.getState().projectFilePath ?? '';
  return saveProject((api, project) => api.saveProject(project, filePath));
}

/** What is edited meanwhile stays unsaved. */
export async function saveProject(
  write: (api: Api, project: ProjectDocument) => Promise<HostResult<{ filePath?: string }>>,
): Promise<boolean> {
  const edited = designStore.getState();
  const project = projectSnapshot(edited);
  if (!project) {
    design.addLog(t('logs.projectNotReady'), 'warn');
    return false;
  }
  const answer = await askHost((api) => write(api, project));
  if (answer.success) design.takeSavedProject(edited, project, answer.filePath);
  else if (answer.error !== 'canceled') tellSaveError(answer.error);
  return answer.success;
}

function tellSaveError(error: string): void {
  const { saveError, isProjectDirty } = designStore.getState();
  design.setSaveError(error);
  if (error !== changedOnDisk) logFailure('logs.saveFailed', error);
  // The auto-save comes across it again and again.
  else if (saveError !== error) {
    const help = isProjectDirty
      ? 'saveTrouble.changedOnDiskHelp'
      : 'saveTrouble.changedOnDiskSaved';
    design.addLog(t(help), 'warn');
  }
}
