import type { Handlers } from '../bridge/operation.ts';
import {
  changedOnDisk,
  type OpenProjectOptions,
  type OpenProjectResult,
  type ProjectOperations,
} from '../bridge/project-operations.ts';
import type { CopyGaps } from '../platform/files/copy-folder.ts';
import { formatFileList } from '../platform/log/format-file-list.ts';
import { pushLog } from '../platform/log/push-log.ts';
import type { System } from '../platform/system/system.ts';
import { clearAutosave, leaveAutosaves } from './autosave.ts';
import { applyAutosaveRecovery } from './autosave-recovery.ts';
import { promptRestoreBuildFiles } from './build-files-question.ts';
import type { ProjectContext } from './project-context.ts';
import { projectNameOf } from './project-file.ts';

export interface ProjectHandlersContext extends ProjectContext {
  readonly system: System;
}

export function projectHandlers(context: ProjectHandlersContext): Handlers<ProjectOperations> {
  const { projects, system } = context;
  return {
    async scaffoldProject(request) {
      const answer = await projects.scaffold(request);
      if (!answer.success) {
        logError(context, answer.error || 'scaffold failed');
        return answer;
      }
      const { projectDir, filePath, resourceGaps } = answer;
      logDone(context, 'scaffoldSuccess', request.projectName);
      if (resourceGaps) logResourceGaps(context, resourceGaps);
      return { success: true, projectDir, filePath };
    },

    openProject: async () => finishOpening(context, await projects.openDialog()),
    openProjectFromPath: async (filePath, options) =>
      finishOpening(context, await projects.openFromPath(filePath), options),

    async saveProject(project, filePath) {
      const answer = await projects.save(project, filePath);
      if (answer.success) logDone(context, 'saveSuccess', projectNameOf(project));
      // The page asks the user what to do about that.
      else if (answer.error !== changedOnDisk) logError(context, answer.error || 'save failed');
      return answer;
    },

    async saveAsProject(project) {
      const answer = await projects.saveAs(project);
      if (!answer.success) return answer;
      const { filePath, resourceGaps } = answer;
      logDone(context, 'saveSuccess', projectNameOf(project));
      if (resourceGaps) logResourceGaps(context, resourceGaps);
      return { success: true, filePath };
    },

    writeProjectAutosave: (project, filePath) => projects.writeAutosave(project, filePath),
    clearProjectAutosave: clearAutosave,

    showProjectInFolder: (path) =>
      path ? system.showInFolder(path) : { success: false, error: 'No project file path' },

    getRecentProjects: () => projects.recent.getRecent(),
    async clearRecentProjects() {
      await projects.recent.clearRecent();
      return { success: true };
    },
    async removeRecentProject(filePath) {
      await projects.recent.removeRecent(filePath);
      return { success: true };
    },
  };
}

/** Settles with the user what may be wrong with the project before the page gets it. */
async function finishOpening(
  context: ProjectContext,
  answer: OpenProjectResult,
  { skipBuildFileRestore = false, isTemplate = false }: OpenProjectOptions = {},
): Promise<OpenProjectResult> {
  if (!answer.success) return answer;
  const opened = skipBuildFileRestore
    ? { ...answer, recoveryCopy: await leaveAutosaves(answer.filePath) }
    : await applyAutosaveRecovery(context, answer);
  if (!opened.success) return opened;
  if (opened.recoveredFromAutosave) await context.projects.goBackToRecoveryBase(opened.filePath);
  if (!isTemplate) logDone(context, 'openSuccess', projectNameOf(opened.data));
  if (!skipBuildFileRestore) {
    const { filePath, data, missingBuildFiles: missing } = opened;
    await promptRestoreBuildFiles(context, { filePath, data, missing }, 'open');
  }
  return opened;
}

function logDone(
  { window }: ProjectContext,
  event: 'scaffoldSuccess' | 'openSuccess' | 'saveSuccess',
  name = '',
): void {
  const messageKey = `logs.project.${event}`;
  pushLog(window, 'info', 'project', { messageKey, messageParams: { name } });
}

function logResourceGaps({ window }: ProjectContext, { taken, skipped }: CopyGaps): void {
  const warn = (event: string, paths: readonly string[]) => {
    const messageKey = `logs.project.${event}`;
    const messageParams = { files: formatFileList(paths) };
    if (paths.length > 0) pushLog(window, 'warn', 'project', { messageKey, messageParams });
  };
  warn('otherFilesKept', taken);
  warn('linksNotCopied', skipped);
}

function logError({ window }: ProjectContext, message: string): void {
  pushLog(window, 'error', 'project', { message });
}
