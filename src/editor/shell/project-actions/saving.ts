import type { Api } from '../../../bridge/api.ts';
import type { HostResult } from '../../../bridge/host-result.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { commitFocusedField } from '../../controls/text-entry.ts';
import { type TextKey, t } from '../../i18n/texts.ts';
import { writeUiAppLog } from '../../state/app-log.ts';
import { design, designStore } from '../../state/design-store.ts';
import { projectSnapshot } from '../../state/snapshots.ts';
import { askHost, logFailure } from '../../state/ask-host.ts';

/** Writes the project file, whether there are changes or not. */
export async function saveProjectAction(): Promise<boolean> {
  commitFocusedField();
  const { projectOpened, projectFilePath: filePath } = designStore.getState();
  if (projectOpened && !filePath) return saveProjectAsAction();
  const isSaved = await save((api, project) => api.saveProject(project, filePath ?? ''));
  if (isSaved) writeUiAppLog(`project saved: ${filePath}`);
  return isSaved;
}

export function saveProjectAsAction(): Promise<boolean> {
  commitFocusedField();
  return save((api, project) => api.saveAsProject(project));
}

/** What is generated and built is what stands in the project file. */
export async function saveBeforeBuild(): Promise<boolean> {
  commitFocusedField();
  return (await saveProjectIfDirty('logs.projectSaved')) !== 'failed';
}

export type SaveOutcome = 'skipped' | 'saved' | 'failed';

/** Leaves a text that is being typed alone: it may run at any time. */
export async function saveProjectIfDirty(savedText: TextKey): Promise<SaveOutcome> {
  const { isProjectDirty, projectFilePath: filePath } = designStore.getState();
  if (!isProjectDirty || !filePath) return 'skipped';
  if (!(await save((api, project) => api.saveProject(project, filePath)))) return 'failed';
  design.addLog(t(savedText));
  return 'saved';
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
  else logFailure('logs.saveFailed', answer.error);
  return answer.success;
}
