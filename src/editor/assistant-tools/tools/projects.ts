/*
 * Carries out an assistant's requests to create, open, save, close and list projects, with the
 * same store and host that the editor itself uses. Creating and opening need an editor with no
 * project open; both check the arguments first, then wait for the host, and finally read their
 * answer back from the design store. Saving and closing start from whatever the store holds, and
 * closing refuses to drop unsaved work unless told to. What goes wrong is mostly thrown as a tool
 * failure whose last text tells the assistant what to do next, so those texts are part of the
 * behaviour.
 */
import { defaultRecentProjects } from '../../../assistant/catalogue/tools/project.ts';
import { errorText } from '../../../base/error-text.ts';
import { changedOnDisk } from '../../../bridge/project-operations.ts';
import {
  defaultLvglVersion,
  type LvglVersionInfo,
  visibleLvglVersions,
} from '../../../model/lvgl/versions.ts';
import { hasNonAsciiChars } from '../../../model/project/has-non-ascii-chars.ts';
import { defaultDisplay } from '../../../model/project/new-project.ts';
import {
  isProjectFilePath,
  projectFileExtension,
} from '../../../model/project/project-file-name.ts';
import { t } from '../../i18n/texts.ts';
import { askHost, host } from '../../state/ask-host.ts';
import { createNewProject } from '../../state/create-new-project.ts';
import type { DesignState } from '../../state/design-state.ts';
import { design, designStore } from '../../state/design-store.ts';
import { saveToFile } from '../../state/save-project.ts';
import {
  hasUnconfirmedEntry,
  hasUnfinishedAction,
  hasUnsavedWork,
  unsavedCustomFiles,
} from '../../state/unsaved-work.ts';
import { invalidArgument, toolFailure } from '../tool-failure.ts';
import type { ReadHandler } from '../tool-handlers.ts';
import { checkToolPath, exampleFolder } from '../tool-paths.ts';

// They take their time, and the user may do something meanwhile: each looks at the editor's state
// again after it has waited.

export const projectCreate: ReadHandler<'project_create'> = async (
  _,
  {
    projectName,
    directory,
    lvglVersion = defaultLvglVersion.id,
    width = defaultDisplay.width,
    height = defaultDisplay.height,
    colorDepth = defaultDisplay.colorDepth,
  },
) => {
  // Completes the sentence in requireNothingOpen: "A project is already open, so a new one cannot
  // be created."
  const refusal = 'a new one cannot be created';
  requireNothingOpen(refusal);
  // The version comes first because its own list of colour depths decides whether the depth is
  // allowed. Both are checked before the folder dialog, so the user is not asked for a folder on
  // behalf of a request that would fail anyway.
  checkColorDepth(requireVersion(lvglVersion), colorDepth);
  if (directory !== undefined) {
    const hint = `Use a folder like "${exampleFolder()}", or omit directory to let the user pick one.`;
    checkToolPath(directory, hint);
  }
  // The dialog appears only when no directory was given. Its result has its own check in
  // askForFolder, as checkToolPath sees only paths that the assistant wrote.
  const projectPath = directory ?? (await askForFolder(projectName));
  // The dialog may have stayed open for long, and the user can have opened a project meanwhile.
  // Without this second check the creation would go on although a project is open.
  requireNothingOpen(refusal);
  const resolution = { width, height };
  const request = { projectName, projectPath, lvglVersion, colorDepth, resolution };
  const answer = await createNewProject(request);
  if (!answer.success) {
    throw toolFailure(
      'internal',
      `Creating the project failed: ${answer.error || 'unknown error'}`,
      'The folder may already contain a project with this name, or it is not writable. Ask the user to choose another folder or name.',
    );
  }
  return {
    ...describeOpenProject(),
    next: 'The project is open and saved. Call project_get_info and widget_tree, then design the screen with the widget tools.',
  };
};

/**
 * Searches only the visible versions, so an id outside that list is refused like an unknown one,
 * and the error names the ids that would work.
 */
function requireVersion(id: string): LvglVersionInfo {
  const version = visibleLvglVersions.find((each) => each.id === id);
  if (version) return version;
  const ids = visibleLvglVersions.map((each) => each.id).join(', ');
  throw invalidArgument(`lvglVersion "${id}" is not available.`, `Available versions: ${ids}.`);
}

function checkColorDepth({ id, colorDepths }: LvglVersionInfo, colorDepth: number): void {
  if (colorDepths.includes(colorDepth)) return;
  throw invalidArgument(
    `colorDepth ${colorDepth} is not supported by ${id}.`,
    `${id} supports: ${colorDepths.join(', ')}.`,
  );
}

/**
 * Writes to the log what the dialog is for, then waits for the user. Returns a non-empty path of
 * ASCII characters only; closing the dialog is reported as cancelled, so that the assistant asks
 * before it tries again.
 */
async function askForFolder(name: string): Promise<string> {
  design.addLog(t('logs.mcp.projectCreatePrompt', { name }));
  const folder = await host().selectFolder();
  if (!folder) {
    throw toolFailure(
      'cancelled',
      'The user closed the folder dialog without choosing a folder.',
      'Ask the user whether to try again.',
    );
  }
  // Refused here, before anything is created in the folder, because the limit lies with the build
  // tools and would otherwise show up only at a later build.
  if (hasNonAsciiChars(folder)) {
    throw invalidArgument(
      'The chosen folder path contains non-ASCII characters (for example Chinese), which the build tools cannot handle.',
      'Ask the user to choose a folder whose full path uses only ASCII characters, then call the tool again.',
    );
  }
  return folder;
}

/**
 * Reads the file through the host and hands its data to the design store. The checks of path and
 * extension come before the host is asked, so a wrong argument costs no file access.
 */
export const projectOpen: ReadHandler<'project_open'> = async (_, { path }) => {
  const refusal = 'another one cannot be opened';
  requireNothingOpen(refusal);
  const example = `${exampleFolder()}/demo/demo${projectFileExtension}`;
  checkToolPath(
    path,
    `Use a path like "${example}", for example one returned by project_list_recent.`,
  );
  if (!isProjectFilePath(path)) {
    throw invalidArgument(`Only ${projectFileExtension} project files can be opened.`);
  }
  // The restoring of build files is skipped, so files that are missing are only counted in the
  // answer; the user is sent to the File menu to get them back.
  const answer = await askHost((api) =>
    api.openProjectFromPath(path, { skipBuildFileRestore: true }),
  );
  if (!answer.success) throw unreadableFile(answer.error);
  // Reading the file took time. A project opened by the user in that interval must not be replaced
  // by the createProject below.
  requireNothingOpen(refusal);
  // The host could read the file, but the store may still reject its content by throwing. That
  // becomes an invalid argument, with the original reason kept in the details.
  try {
    design.createProject(answer.data, answer.filePath, { isMerged: answer.isMerged });
  } catch (error) {
    const details = { reason: errorText(error) };
    throw invalidArgument('The file is not a valid KZ54 LVGL UI project.', undefined, details);
  }
  const missing = answer.missingBuildFiles.length;
  const { recoveryCopy } = answer;
  // Conditions that do not hold leave false or another falsy value in the list, and
  // filter(Boolean) drops these before joining. With no missing build file and no recovery copy,
  // only the first sentence remains.
  const next = [
    'The project is open. Call project_get_info and widget_tree to see it.',
    missing > 0 &&
      `${missing} build file(s) are missing; ask the user to restore them by opening the project through the File menu if a build needs them.`,
    recoveryCopy &&
      'recoveryCopy holds newer changes that were never saved; tell the user, who is offered them when opening the project through the File menu.',
  ];
  return {
    ...describeOpenProject(),
    screenCount: designStore.getState().kzProject?.screens.length,
    ...(missing > 0 && { missingBuildFiles: missing }),
    ...(recoveryCopy && { recoveryCopy }),
    next: next.filter(Boolean).join(' '),
  };
};

/**
 * Tells a missing file from an unreadable one by the start of the host's error text. If that
 * wording changes, a missing file is reported as an invalid one.
 */
const unreadableFile = (error: string) =>
  error.startsWith('File not found')
    ? toolFailure(
        'not-found',
        'The project file does not exist.',
        'Check the path, or call project_list_recent for known projects.',
      )
    : invalidArgument(
        'The file could not be read as a KZ54 LVGL UI project.',
        `Make sure it is a valid, readable ${projectFileExtension} file.`,
      );

/**
 * Reads the store afresh at each call, so it can be repeated after an await. The consequence is
 * the end of a sentence, without a full stop.
 */
function requireNothingOpen(consequence: string): void {
  if (!designStore.getState().projectOpened) return;
  throw toolFailure(
    'precondition-failed',
    `A project is already open, so ${consequence}.`,
    'Call project_save and then project_close (or ask the user to close the current project, saving it first if needed), then retry.',
  );
}

/**
 * Takes the live store instead of a state passed in, so after an await it describes the project as
 * it is then. With no project the name, version and display are undefined instead of causing an
 * error.
 */
function describeOpenProject() {
  const { kzProject, projectFilePath } = designStore.getState();
  const { projectInfo, lvglVersion, display } = kzProject ?? {};
  return { name: projectInfo?.name, filePath: projectFilePath, lvglVersion, display };
}

/**
 * Saves only to the path the project already has. A project without one is refused before
 * saveToFile, since choosing a place is left to the user.
 */
export const projectSave: ReadHandler<'project_save'> = async () => {
  const { name, filePath } = describeOpenProject();
  if (!filePath) {
    throw toolFailure(
      'precondition-failed',
      'The project has no file on disk yet, and this tool never asks for a location.',
      'Ask the user to save it once with File > Save As in the app.',
    );
  }
  // Code that the user is typing is theirs to save: it may be half a line.
  if (!(await saveToFile())) throw saveFailure();
  return { saved: true, name, filePath };
};

/**
 * Call it right after a failed save: the reason is whatever saveError the store holds at that
 * moment. A file changed by another program gets its own answer, because the user has to choose
 * between two versions, while other errors are passed on as text.
 */
function saveFailure() {
  const { saveError } = designStore.getState();
  return saveError === changedOnDisk
    ? toolFailure(
        'precondition-failed',
        'The project file was changed by another program since it was opened, and is not overwritten.',
        'Ask the user to save the project in the app, which lets them decide which version to keep.',
      )
    : toolFailure(
        'internal',
        `Saving the project failed: ${saveError || 'unknown error'}`,
        'The file may be read-only or locked by another program. Ask the user to check it.',
      );
}

/**
 * Unsaved work blocks the closing unless discardChanges is set. With nothing unsaved that flag has
 * no effect, and discardedChanges is answered as false.
 */
export const projectClose: ReadHandler<'project_close'> = async (state, { discardChanges }) => {
  // Taken before closeProject, because the answer still has to name the project after the store
  // has let go of it.
  const { name, filePath } = describeOpenProject();
  const discardedChanges = hasUnsavedWork(state);
  if (discardedChanges && !discardChanges) {
    throw toolFailure(
      'precondition-failed',
      `The project has unsaved changes: ${listUnsavedWork(state)}.`,
      'Call project_save first, which keeps the design. The user is still at work on the rest: ask them to close the project in the app (File > Close Project) and to save there, which keeps all of it. Only if the user explicitly agrees to lose them, call project_close again with discardChanges true.',
    );
  }
  design.closeProject();
  // The autosave is cleared only if changes were knowingly given up, so that they do not linger as
  // a newer copy. A project that was never saved has no path to clear it by.
  if (discardedChanges && filePath) await askHost((api) => api.clearProjectAutosave(filePath));
  return {
    closed: true,
    name,
    filePath,
    discardedChanges,
    next: 'The project is closed. Call project_open or project_create to work on a project.',
  };
};

/**
 * Names the kinds of unsaved work for the error text. Falsy entries drop out, so a changed design
 * with one open custom file gives "the design" followed by that file.
 */
function listUnsavedWork(state: DesignState): string {
  const work = [
    state.isProjectDirty && 'the design',
    ...unsavedCustomFiles(state),
    hasUnfinishedAction(state) && 'an event action',
    hasUnconfirmedEntry(state) && 'something that waits for its OK, such as a translation',
  ];
  return work.filter(Boolean).join(', ');
}

export const projectListRecent: ReadHandler<'project_list_recent'> = async (
  { projectOpened },
  { limit = defaultRecentProjects },
) => {
  // The host's order is kept and cut at the limit: with 12 entries and a limit of 5, the first 5
  // are returned. The opening time must be a valid date, as toISOString throws on any other.
  const entries = await host().getRecentProjects();
  return {
    projectOpen: projectOpened,
    projects: entries.slice(0, limit).map(({ name, filePath, openedAt }) => ({
      name,
      filePath,
      lastOpened: new Date(openedAt).toISOString(),
    })),
  };
};
