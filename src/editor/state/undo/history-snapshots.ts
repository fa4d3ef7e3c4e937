import { changeFields, each } from '../../../base/change-fields.ts';
import { mapSame } from '../../../base/lists.ts';
import type { ComponentDef } from '../../../model/components/component-def.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { Screen } from '../../../model/project/screen.ts';
import { globalTimerScreenId } from '../../../model/timers/timer-def.ts';
import { findWidgetById } from '../../../model/widgets/widget-tree.ts';
import { withInstanceSize } from '../component-edits.ts';
import type { DesignState, TimerSelection } from '../design-state.ts';
import { editedTree, withEditedTree } from '../edited-document.ts';
import { withNewUsage } from '../project-edits.ts';
import { nothingSelected } from '../selected-widgets.ts';
import { withTextKeys } from '../text-key-refs.ts';
import {
  type HistoryEntry,
  pushHistory,
  type TextKeysSnapshot,
  type TimersSnapshot,
  type TypographySnapshot,
} from './undo-history.ts';

export function pushTypographyHistory(state: DesignState, mergeKey?: string): DesignState {
  return pushHistory(state, { typography: typographySnapshot(state.kzProject) }, mergeKey);
}

export function pushTimersHistory(state: DesignState, mergeKey?: string): DesignState {
  return pushHistory(state, { timers: timersSnapshot(state.kzProject) }, mergeKey);
}

export function typographySnapshot(project: ProjectDocument | null): TypographySnapshot {
  const { typographies, typographyGroups, mcpTheme } = project ?? {};
  return { typographies, typographyGroups, mcpTheme };
}

function timersSnapshot(project: ProjectDocument | null): TimersSnapshot {
  const screens = project?.screens.map(({ id, timers }) => [id, timers]) ?? [];
  return { screens: Object.fromEntries(screens), global: project?.timers };
}

/** The text keys of a widget as it is now. */
function textKeysSnapshot(
  project: ProjectDocument | null,
  { screenId, widgets }: TextKeysSnapshot,
): TextKeysSnapshot {
  const tree = project?.screens.find(({ id }) => id === screenId)?.widgets ?? [];
  const present = widgets.flatMap(({ id }) => findWidgetById(tree, id) ?? []);
  return { screenId, widgets: present.map((widget) => ({ ...widget, children: [] })) };
}

/** What the state holds now of all that the entry would bring back. */
export function captureHistorySnapshot(state: DesignState, entry: HistoryEntry): HistoryEntry {
  const widgets = editedTree(state);
  const { kzProject } = state;
  const { screens = [], components = [] } = kzProject ?? {};
  return {
    ...(entry.widgets && { widgets }),
    ...(entry.typography && { typography: typographySnapshot(kzProject) }),
    ...(entry.timers && { timers: timersSnapshot(kzProject) }),
    ...(entry.screens && { screens: presentOnes(screens, entry.screens) }),
    ...(entry.components && { components: presentOnes(components, entry.components) }),
    ...(entry.textKeys && { textKeys: textKeysSnapshot(kzProject, entry.textKeys) }),
  };
}

function presentOnes<Owner extends { readonly id: string }>(
  present: readonly Owner[],
  former: readonly Owner[],
): readonly Owner[] {
  const ids = new Set(former.map(({ id }) => id));
  return present.filter(({ id }) => ids.has(id));
}

export function applyHistorySnapshot(state: DesignState, entry: HistoryEntry): DesignState {
  const shown = entry.widgets ? withEditedTree(state, entry.widgets) : state;
  const kzProject = shown.kzProject && restoreProject(shown.kzProject, entry);
  const restored = withNewUsage({
    ...shown,
    ...(entry.widgets && { ...nothingSelected, selectedScreenId: state.selectedScreenId }),
    kzProject,
    selectedTimer: hasTimer(kzProject, state.selectedTimer) ? state.selectedTimer : null,
    isProjectDirty: true,
  });
  const resized = (entry.components ?? []).filter(({ id, w, h }) =>
    state.kzProject?.components?.some(
      (component) => component.id === id && (component.w !== w || component.h !== h),
    ),
  );
  return resized.reduce<DesignState>(withInstanceSize, restored);
}

function restoreProject(project: ProjectDocument, entry: HistoryEntry): ProjectDocument {
  const { screens = [], components = [], typography, timers, textKeys } = entry;
  const withDocuments = changeFields(project, {
    screens: each((screen) => restoreScreen(screen, screens)),
    components: each((component) => restoreComponent(component, components)),
  });
  const withTypographies = typography ? { ...withDocuments, ...typography } : withDocuments;
  const withTimers = timers ? restoreTimers(withTypographies, timers) : withTypographies;
  const [widget] = textKeys?.widgets ?? [];
  if (!textKeys || !widget) return withTimers;
  const { id, textKeys: properties, listTextKeys } = widget;
  return withTextKeys(withTimers, textKeys.screenId, { id, textKeys: properties, listTextKeys });
}

function restoreScreen(screen: Screen, snapshots: readonly Screen[]): Screen {
  const former = snapshots.find(({ id }) => id === screen.id);
  const { name, widgets, timers } = screen;
  return former ? { ...former, name, widgets, timers } : screen;
}

function restoreComponent(
  component: ComponentDef,
  snapshots: readonly ComponentDef[],
): ComponentDef {
  const former = snapshots.find(({ id }) => id === component.id);
  const { name, widgets } = component;
  return former ? { ...former, name, widgets } : component;
}

function restoreTimers(project: ProjectDocument, timers: TimersSnapshot): ProjectDocument {
  const screens = mapSame(project.screens, (screen) =>
    Object.hasOwn(timers.screens, screen.id)
      ? { ...screen, timers: timers.screens[screen.id] }
      : screen,
  );
  return { ...project, screens, timers: timers.global };
}

function hasTimer(project: ProjectDocument | null, selected: TimerSelection | null): boolean {
  const owner =
    selected?.screenId === globalTimerScreenId
      ? project
      : project?.screens.find(({ id }) => id === selected?.screenId);
  return owner?.timers?.some(({ id }) => id === selected?.timerId) ?? false;
}
