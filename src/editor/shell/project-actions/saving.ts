import type { Api } from '../../../bridge/api.ts';
import type { HostResult } from '../../../bridge/host-result.ts';
import { changedOnDisk } from '../../../bridge/project-operations.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { commitFocusedField } from '../../controls/text-entry.ts';
import { type TextKey, t } from '../../i18n/texts.ts';
import { writeUiAppLog } from '../../state/app-log.ts';
import { design, designStore } from '../../state/design-store.ts';
import { saveCustomFiles } from '../../state/save-custom-files.ts';
import { projectSnapshot } from '../../state/snapshots.ts';
import { askHost, logFailure } from '../../state/ask-host.ts';
import { hostWindow } from '../host-window.ts';
import { askAboutChangedFile } from './changed-file-question.ts';

/** Writes the project file, whether there are changes or not, and the user's own code. */
export async function saveProjectAction(): Promise<boolean> {
  commitFocusedField();
  const { projectOpened, projectFilePath } = designStore.getState();
  if (projectOpened && !projectFilePath) return saveProjectAsAction();
  const isSaved = await saveOrAsk();
  if (isSaved) writeUiAppLog(`project saved: ${designStore.getState().projectFilePath}`);
  return (await saveCustomFiles()) && isSaved;
}

export async function saveProjectAsAction(): Promise<boolean> {
  commitFocusedField();
  return (await save((api, project) => api.saveAsProject(project))) && saveCustomFiles();
}

/** What is generated and built is what stands in the project's files. */
export async function saveBeforeBuild(): Promise<boolean> {
  commitFocusedField();
  const outcome = await saveProjectIfDirty('logs.projectSaved', saveOrAsk);
  return outcome !== 'failed' && saveCustomFiles();
}

export type SaveOutcome = 'skipped' | 'saved' | 'failed';

/** Leaves a text that is being typed alone, and asks nothing by itself: it may run at any time. */
export async function saveProjectIfDirty(
  savedText: TextKey,
  write = saveToFile,
): Promise<SaveOutcome> {
  const { isProjectDirty, projectFilePath } = designStore.getState();
  if (!isProjectDirty || !projectFilePath) return 'skipped';
  if (!(await write())) return 'failed';
  design.addLog(t(savedText));
  return 'saved';
}

/** What somebody else has written to the file is replaced only when the user wants that. */
async function saveOrAsk(): Promise<boolean> {
  if (await saveToFile()) return true;
  const { saveError, projectFilePath } = designStore.getState();
  if (saveError !== changedOnDisk || !projectFilePath) return false;
  switch (await askAboutChangedFile()) {
    case 'overwrite':
      hostWindow()?.allowOverwrite(projectFilePath);
      return saveToFile();
    case 'save-as':
      return saveProjectAsAction();
    case 'cancel':
      return false;
  }
}

function saveToFile(): Promise<boolean> {
  const filePath = designStore.getState().projectFilePath ?? '';
  return save((api, project) => api.saveProject(project, filePath));
}

async function save(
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
  const isKnown = designStore.getState().saveError === error;
  design.setSaveError(error);
  if (error !== changedOnDisk) logFailure('logs.saveFailed', error);
  // The auto-save comes across it again and again.
  else if (!isKnown) design.addLog(t('saveTrouble.changedOnDiskHelp'), 'warn');
}
