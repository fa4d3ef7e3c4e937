import { findComponentById } from '../components/component-def.ts';
import { profileEventQueries } from '../lvgl/profiles.ts';
import type { ProjectDocument } from '../project/project-document.ts';
import type { Screen } from '../project/screen.ts';
import { type AppNotifyCallback, collectAppNotifyCallbacks } from './app-notify-callbacks.ts';
import { type EventSource, screenEventSources } from './event-codes.ts';
import { idOfCallback } from './notify-context.ts';
import type { UiIdEntry, UiIdTable } from './ui-id-table.ts';

/** What arrives at the event hook of a screen under one ID. */
export interface HookCase {
  readonly id: UiIdEntry;
  /** Where the object or the timer stands in the screen's struct. */
  readonly member: string;
  /** Absent for the screen itself and for timers. */
  readonly widgetType?: string;
  /** The events, in the order in which the hook tests for them; none for a timer. */
  readonly sources: readonly EventSource[];
}

/** The screen itself, then its objects that have events, then its timers. */
export function collectHookCases(
  project: ProjectDocument,
  screenName: string,
  ids: UiIdTable,
): HookCase[] {
  const screen = project.screens.find(({ name }) => name === screenName);
  const screenId = ids.byScreenName.get(screenName);
  if (!screen || !screenId) return [];
  return [
    { id: screenId, member: 'obj', sources: screenEventSources(screen.events) },
    ...hookCallbacks(project, screen).flatMap((callback) => {
      const { varName, objSuffix, widgetType, sources } = callback;
      const id = idOfCallback(ids, callback);
      return id ? [{ id, member: varName + objSuffix, widgetType, sources }] : [];
    }),
    ...ids.entries
      .filter((id) => id.kind === 'screen-timer')
      .filter((id) => id.screenName === screenName)
      .map((id) => ({ id, member: `timers.${id.timerField}`, sources: [] })),
  ];
}

/** The callbacks that tell the hook what happens to the widgets of a screen. */
export function hookCallbacks(
  { components, lvglVersion }: ProjectDocument,
  { name, widgets }: Screen,
): readonly AppNotifyCallback[] {
  return collectAppNotifyCallbacks(name, widgets, {
    findComponent: (id) => findComponentById(components, id),
    queries: profileEventQueries(lvglVersion),
  });
}
