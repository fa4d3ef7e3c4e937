/*
 * Answers the page's project operations by passing them to the project service and adding what
 * concerns the user: questions and log lines. Both ways of opening run through finishOpening,
 * which first settles recovery, then logs, then offers to restore build files. Saving and
 * scaffolding log their outcome and take the resource gaps out of the answer, so that these reach
 * the user through the log or a dialog. The search for unused resources works apart from the
 * service, directly on the files beside the project.
 */
import { readdir, readFile } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { fileNameOf } from '../base/file-name.ts';
import type { Handlers } from '../bridge/operation.ts';
import {
  changedOnDisk,
  type OpenProjectOptions,
  type OpenProjectResult,
  type ProjectOperations,
} from '../bridge/project-operations.ts';
import { isProjectFilePath } from '../model/project/project-file-name.ts';
import { unusedFiles } from '../model/resources/unused-files.ts';
import type { CopyGaps } from '../platform/files/copy-folder.ts';
import { isPlainFile } from '../platform/files/is-plain-file.ts';
import { orFailure } from '../platform/files/or-failure.ts';
import { sameNameKey } from '../platform/files/same-file.ts';
import { formatFileList } from '../platform/log/format-file-list.ts';
import { pushLog } from '../platform/log/push-log.ts';
import type { System } from '../platform/system/system.ts';
import { clearAutosave, isCopyName, isCopyOf, leaveAutosaves } from './autosave.ts';
import { applyAutosaveRecovery, openDamagedProject } from './autosave-recovery.ts';
import { promptRestoreBuildFiles } from './build-files-question.ts';
import type { ProjectContext } from './project-context.ts';
import { parseProject, projectNameOf } from './project-file.ts';
import type { OpenedOrDamaged } from './project-service.ts';
import { askAboutSavePlace, tellNotCopied } from './save-place-question.ts';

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

    // Passes no options, so a project chosen in the dialog gets every question that applies.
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

    checkProjectFile: (filePath) => orFailure(() => projects.checkFile(filePath)),

    async saveAsProject(project) {
      // The callback lets the service ask about a troublesome place while the saving is still
      // under way.
      const answer = await projects.saveAs(project, (trouble) =>
        askAboutSavePlace(context, trouble),
      );
      // Returns before any logging; a dialog that the user closed ends here too.
      if (!answer.success) return answer;
      const { filePath, resourceGaps } = answer;
      logDone(context, 'saveSuccess', projectNameOf(project));
      if (resourceGaps) logResourceGaps(context, resourceGaps);
      // Not awaited: the page gets its answer without waiting for the user to close the message.
      if (resourceGaps?.skipped.length) void tellNotCopied(context, resourceGaps.skipped);
      return { success: true, filePath };
    },

    writeProjectAutosave: (project, filePath) => projects.writeAutosave(project, filePath),
    clearProjectAutosave: clearAutosave,

    findUnusedByOtherVersions: (filePath, paths) =>
      orFailure(async () => ({
        success: true,
        relativePaths: await unusedByOtherVersions(filePath, paths),
      })),

    // An empty path, as of a project that has no file yet, is answered here and doesn't reach the
    // system.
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
  answer: OpenedOrDamaged,
  { skipBuildFileRestore = false, isTemplate = false }: OpenProjectOptions = {},
): Promise<OpenProjectResult> {
  // Has to come first, because the name in the log and the data for the build files are taken from
  // the document that the user chose to keep.
  const opened = await recover(context, answer, skipBuildFileRestore);
  if (!opened.success) return opened;
  if (!isTemplate) logDone(context, 'openSuccess', projectNameOf(opened.data));
  if (!skipBuildFileRestore) {
    const { filePath, data, missingBuildFiles: missing } = opened;
    await promptRestoreBuildFiles(context, { filePath, data, missing }, 'open');
  }
  return opened;
}

async function recover(
  context: ProjectContext,
  answer: OpenedOrDamaged,
  asksNothing: boolean,
): Promise<OpenProjectResult> {
  if ('damagedFile' in answer) {
    // The path of the damaged file is split off, so the page sees a plain failure. It gets that
    // failure when no question is allowed and also when openDamagedProject yields nothing.
    const { damagedFile, ...failure } = answer;
    return (!asksNothing && (await openDamagedProject(context, damagedFile))) || failure;
  }
  if (!answer.success) return answer;
  // Without questions nobody can decide about the copies, so they are left and the caller is told
  // where one is.
  if (asksNothing) return { ...answer, recoveryCopy: await leaveAutosaves(answer.filePath) };
  const opened = await applyAutosaveRecovery(context, answer);
  if (opened.success && opened.recoveredFromAutosave) {
    // The restored changes may be based on an older state than the file now holds. Going back to
    // that state makes a later save answer changed-on-disk where it would otherwise overwrite the
    // newer file.
    await context.projects.goBackToRecoveryBase(opened.filePath);
  }
  return opened;
}

/**
 * The name falls back to an empty text, since projectNameOf gives undefined for a document without
 * one.
 */
function logDone(
  { window }: ProjectContext,
  event: 'scaffoldSuccess' | 'openSuccess' | 'saveSuccess',
  name = '',
): void {
  const messageKey = `logs.project.${event}`;
  pushLog(window, 'info', 'project', { messageKey, messageParams: { name } });
}

function logResourceGaps({ window }: ProjectContext, { taken, skipped }: CopyGaps): void {
  // An empty list logs nothing, so a copy with skipped links alone gives one warning and not two.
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

/**
 * The resource files that no other project of the folder names, nor a recovery copy of one.
 * Versions of a project often lie side by side, and share their images and fonts.
 */
async function unusedByOtherVersions(
  filePath: string,
  paths: readonly string[],
): Promise<readonly string[]> {
  const folder = dirname(filePath);
  const own = sameNameKey(basename(filePath));
  const others = (await readdir(folder)).filter((name) => {
    // Names are compared by key, not letter by letter. The project's own file and its recovery
    // copies are left out, because they would make the files in question look used.
    const isOwn = sameNameKey(name) === own || isCopyOf(filePath, name);
    const isProject = isProjectFilePath(name) || isCopyName(name);
    return isProject && !isOwn && isPlainFile(join(folder, name));
  });
  let unused = paths;
  // Each file sees only what the ones before it left over: if the first names a.png out of a.png
  // and b.png, the second is asked about b.png alone. A file that can't be read rejects the whole
  // search, so its resources are not reported as unused.
  for (const name of others) unused = unusedIn(await readFile(join(folder, name), 'utf8'), unused);
  return unused;
}

/** What stands in a damaged file may be mended one day. */
function unusedIn(text: string, paths: readonly string[]): readonly string[] {
  const parsed = parseProject(text);
  if (parsed.success) return unusedFiles(paths, parsed.data);
  // Without a document to walk through, the bare file name is looked for anywhere in the text,
  // whatever its case. That errs on the side of keeping: a.png also counts as used where only
  // data.png is written.
  return paths.filter((path) => !text.toLowerCase().includes(fileNameOf(path).toLowerCase()));
}
