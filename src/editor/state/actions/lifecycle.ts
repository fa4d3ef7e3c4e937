/*
 * Takes a project into the editor state, out of it again, and through the end of a save. Opening
 * repairs the record, clears away what belonged to the former project, lays the new one over that,
 * and then logs what the user should know. Closing uses the same clearing step without a next
 * project. Messages to the outside are attached to the returned state with withOutgoing. Whether a
 * project counts as saved is decided at opening and again when a written file is taken over.
 */
import { changeFields, patchFields } from '../../../base/change-fields.ts';
import { lvglVersions, resolveLvglVersion } from '../../../model/lvgl/versions.ts';
import { builtColorDepth } from '../../../model/project/built-color-depth.ts';
import { firstScreen } from '../../../model/project/new-project.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { RepairCount } from '../../../model/project/repair-log.ts';
import { repairProject } from '../../../model/project/repair-project.ts';
import { readI18n } from '../../../model/texts/languages.ts';
import { t } from '../../i18n/texts.ts';
import type { DesignState } from '../design-state.ts';
import { rememberTypographies } from '../former-typographies.ts';
import { noProject } from '../initial-state.ts';
import { withLoadedDocument } from '../loaded-document.ts';
import { prepareOpenedProject } from '../opened-project.ts';
import { withOutgoing } from '../outbox.ts';
import { withPreference } from '../preference-edits.ts';
import { withNewUsage } from '../project-edits.ts';
import { projectNameFromPath } from '../project-paths.ts';
import { ownTexts } from '../text-key-refs.ts';
import { addLog } from './log.ts';

export interface OpenOptions {
  /** The record comes from the backup that outlives a crash. */
  readonly recoveredFromAutosave?: boolean;
  /** The file still holds what Git has written into it. */
  readonly isMerged?: boolean;
}

/** Opens what a project file holds. Throws when that is no project at all. */
export function createProject(
  state: DesignState,
  record: unknown,
  filePath: string,
  { recoveredFromAutosave = false, isMerged = false }: OpenOptions = {},
): DesignState {
  // The name is only needed when the record has none: '/work/my-ui.KZLVGL' gives 'my-ui'.
  const result = repairProject(record, { fallbackName: projectNameFromPath(filePath) });
  if (!result.ok) throw new Error(`invalid-project: ${result.reason}`);
  const { repairs } = result;
  // Recovered, merged or repaired, the project in memory is not what a clean file would hold, so
  // it opens as unsaved.
  const opened = {
    ...withOpenProject(state, prepareOpenedProject(result.project), filePath),
    isProjectDirty: recoveredFromAutosave || isMerged || repairs.length > 0,
    projectRepairNotice: repairs.length > 0 ? repairs : null,
  };
  // The log lines are added one after another: recovery, merge, repairs, then LVGL. Each step must
  // build on the state of the one before, or its line would be lost.
  const recovered = recoveredFromAutosave ? addLog(opened, t('logs.autosaveRecovered')) : opened;
  const told = isMerged ? addLog(recovered, t('logs.projectMerged'), 'warn') : recovered;
  return withOutgoing(logLvglGaps(logRepairs(told, repairs), result.project), {
    to: 'font-folder',
    projectFilePath: filePath,
  });
}

/** The first screen is shown, in the renderer that needs no build. */
function withOpenProject(
  state: DesignState,
  kzProject: ProjectDocument,
  projectFilePath: string,
): DesignState {
  // A project without screens falls back to the id of firstScreen.
  const [screen = firstScreen] = kzProject.screens;
  // The order matters: the former project is cleared first, and the fields below are laid over the
  // result. The slots and the preview language are read from the state before the clearing.
  const opened = {
    ...withLoadedDocument(withoutProject(state, kzProject), screen.id),
    activeSlots: state.activeSlots,
    kzProject,
    projectFilePath,
    projectOpened: true,
    previewLanguage: resolvePreviewLanguage(kzProject, state.previewLanguage),
  };
  return withOutgoing(withPreference(opened, 'canvasRenderer', 'css'), {
    to: 'live-preview',
    stop: true,
  });
}

function resolvePreviewLanguage(project: ProjectDocument, current: string): string {
  const { languages, fallbackLanguage } = readI18n(project);
  // With 'de' shown before, a project that has only 'en' opens in its fallback language; one that
  // has 'de' stays in it.
  return languages.some(({ code }) => code === current) ? current : fallbackLanguage;
}

function logRepairs(state: DesignState, repairs: readonly RepairCount[]): DesignState {
  // Without repairs not even the summary line is written.
  if (repairs.length === 0) return state;
  const count = repairs.reduce((sum, repair) => sum + repair.count, 0);
  return repairs.reduce(
    (logged, repair) =>
      addLog(logged, t(`logs.project.repair.${repair.kind}`, { count: repair.count }), 'warn'),
    addLog(state, t('logs.project.repaired', { count }), 'warn'),
  );
}

/** Whoever writes another LVGL into the file learns what this one doesn't have. */
function logLvglGaps(state: DesignState, project: ProjectDocument): DesignState {
  const { lvglVersion, display } = project;
  const { id: used, colorDepths } = resolveLvglVersion(lvglVersion);
  // A missing version is not reported. An unknown one ends the check, since the depths at hand
  // belong to the version used in its place; so at most one line is logged.
  if (lvglVersion && lvglVersion !== used) {
    const known = lvglVersions.map(({ id }) => id).join(', ');
    const params = { version: lvglVersion, used, known };
    return addLog(state, t('logs.project.unknownLvglVersion', params), 'warn');
  }
  const { colorDepth: depth } = display;
  if (colorDepths.includes(depth)) return state;
  // A depth that is not offered may still be built. Depth 8 in v9.6.0 is built as 8 and gives
  // 'otherColorDepth'; 24 in v8.3.11 is built as 16 and gives 'replacedColorDepth'.
  const built = builtColorDepth(project);
  const params = { depth, version: used, offered: colorDepths.join(', '), built };
  const text = built === depth ? 'otherColorDepth' : 'replacedColorDepth';
  return addLog(state, t(`logs.project.${text}`, params), 'warn');
}

export function closeProject(state: DesignState): DesignState {
  return { ...withoutProject(state), activeCenterTab: 'canvas' };
}

/** Preferences, clipboards and the log outlive a project. */
function withoutProject(state: DesignState, next: ProjectDocument | null = null): DesignState {
  // Copied widgets may refer to texts of the project that goes. This has to start from the state
  // that still holds those texts; with a next project, keys that say the same there can stay.
  const widgets = ownTexts(state, next);
  // The fields after noProject override it, so their order must stay. The token grows with each
  // opening and closing, which tells two openings of the same file apart.
  return withNewUsage({
    ...changeFields(state, {
      clipboard: widgets,
      // The screen on the clipboard holds widgets of its own, which get the same treatment.
      screenClipboard: (screen) => changeFields(screen, { widgets }),
    }),
    ...noProject,
    formerTypographies: rememberTypographies(state),
    projectSwitchToken: state.projectSwitchToken + 1,
    leftPanelTab: state.leftPanelTab === 'component' ? 'layer' : state.leftPanelTab,
  });
}

export function markProjectDirty(state: DesignState): DesignState {
  return patchFields(state, { isProjectDirty: true });
}

export function markProjectSaved(state: DesignState): DesignState {
  return patchFields(state, { isProjectDirty: false });
}

/**
 * Takes over what was written to the project file. `edited` is the state that was saved: what has
 * changed while the file was being written stays, and stays unsaved.
 */
export function takeSavedProject(
  state: DesignState,
  edited: DesignState,
  saved: ProjectDocument,
  projectFilePath = edited.projectFilePath,
): DesignState {
  // Another path means that another project was opened meanwhile; what was written for the former
  // one must not replace it.
  if (state.projectFilePath !== edited.projectFilePath) return state;
  // The path and the cleared error hold for the file, whether or not the project has been edited
  // since.
  const written = { ...state, projectFilePath, saveError: null };
  // Compared by identity, which works because an edit creates a new project object. After an edit
  // the newer project and its unsaved mark stay untouched.
  return state.kzProject === edited.kzProject
    ? { ...written, kzProject: saved, isProjectDirty: false }
    : written;
}

/** Why the project is not safe on the disk; none once it is. */
export function setSaveError(state: DesignState, saveError: string | null): DesignState {
  return patchFields(state, { saveError });
}

export function setProjectOpened(state: DesignState, projectOpened: boolean): DesignState {
  return patchFields(state, { projectOpened });
}
