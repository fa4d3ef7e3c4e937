import { mapSame } from '../../../base/lists.ts';
import { type ComponentDef, findComponentById } from '../../../model/components/component-def.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { globalTimerScreenId } from '../../../model/timers/timer-def.ts';
import { findWidgetById } from '../../../model/widgets/widget-tree.ts';
import type { DesignState, TimerSelection } from '../design-state.ts';
import { editedTree, withEditedTree } from '../edited-document.ts';
import { withNewUsage } from '../project-edits.ts';
import { nothingSelected } from '../selected-widgets.ts';
import { withTextKeys } from '../text-key-refs.ts';
import {
  type ComponentInterfaceSnapshot,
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
  return { typographies: project?.typographies, typographyGroups: project?.typographyGroups };
}

export function componentInterfaceSnapshot(component: ComponentDef): ComponentInterfaceSnapshot {
  const { id: componentId, triggers, actions } = component;
  return { componentId, triggers, actions };
}

function timersSnapshot(project: ProjectDocument | null): TimersSnapshot {
  const screens = project?.screens.map(({ id, timers }) => [id, timers]) ?? [];
  return { screens: Object.fromEntries(screens), global: project?.timers };
}

/** The same widget as it is now. */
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
  const { componentId } = entry.componentInterface ?? {};
  const component = findComponentById(kzProject?.components, componentId);
  return {
    ...(entry.widgets && { widgets }),
    ...(entry.typography && { typography: typographySnapshot(kzProject) }),
    ...(entry.timers && { timers: timersSnapshot(kzProject) }),
    ...(component && { componentInterface: componentInterfaceSnapshot(component) }),
    ...(entry.textKeys && { textKeys: textKeysSnapshot(kzProject, entry.textKeys) }),
  };
}

export function applyHistorySnapshot(state: DesignState, entry: HistoryEntry): DesignState {
  const shown = entry.widgets ? withEditedTree(state, entry.widgets) : state;
  const kzProject = shown.kzProject && restoreProject(shown.kzProject, entry);
  return withNewUsage({
    ...shown,
    ...(entry.widgets && { ...nothingSelected, selectedScreenId: state.selectedScreenId }),
    kzProject,
    selectedTimer: hasTimer(kzProject, state.selectedTimer) ? state.selectedTimer : null,
    isProjectDirty: true,
  });
}

function restoreProject(project: ProjectDocument, entry: HistoryEntry): ProjectDocument {
  const { componentInterface, typography, timers, textKeys } = entry;
  const withInterface = componentInterface
    ? restoreInterface(project, componentInterface)
    : project;
  const withTypographies = typography ? { ...withInterface, ...typography } : withInterface;
  const withTimers = timers ? restoreTimers(withTypographies, timers) : withTypographies;
  const [widget] = textKeys?.widgets ?? [];
  if (!textKeys || !widget) return withTimers;
  const { id, textKeys: properties, listTextKeys } = widget;
  return withTextKeys(withTimers, textKeys.screenId, { id, textKeys: properties, listTextKeys });
}

function restoreInterface(
  project: ProjectDocument,
  { componentId, triggers, actions }: ComponentInterfaceSnapshot,
): ProjectDocument {
  const components = project.components?.map((component) =>
    component.id === componentId ? { ...component, triggers, actions } : component,
  );
  return { ...project, components };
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
