/*
 * Names and numbers the screens, widgets, used component triggers and timers of a project, and
 * gathers the conflicts between those names. The entries are built as one list, which is then
 * checked for conflicts and indexed by screen name, widget, timer and trigger. The last table is
 * handed out again while nothing that feeds the names has changed. That test compares arrays by
 * identity, so an edit has to make new arrays: a change made in place would go unnoticed.
 */
import { isSameList } from '../../base/lists.ts';
import { oncePerRecord } from '../../base/once-per-record.ts';
import {
  type ComponentDef,
  type ComponentTrigger,
  findComponentById,
} from '../components/component-def.ts';
import { isComponentInstance } from '../components/component-instances.ts';
import { resolveComponentTrigger } from '../components/component-interface.ts';
import { oncePerProject } from '../project/once-per-project.ts';
import type { ProjectDocument } from '../project/project-document.ts';
import type { Screen } from '../project/screen.ts';
import type { TimerDef } from '../timers/timer-def.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import { walkWidgets } from '../widgets/widget-tree.ts';
import { findCNameConflicts, memberNames } from './c-name-conflicts.ts';
import { dispatchedEvents } from './event-codes.ts';
import { findIdConflicts } from './id-conflicts.ts';
import { nameTimerHandles } from './timer-handles.ts';
import { memberIdName, triggerCName, triggerKey } from './ui-id-names.ts';
import {
  firstObjectId,
  type IdConflict,
  type ScreenIds,
  type UiIdEntry,
  type UiIdIndex,
  type UiIdObject,
  type UiIdTable,
} from './ui-id-table.ts';

/** Numbers the objects of a project and names their IDs. */
export const assignUiIds = oncePerProject((project): UiIdTable => {
  // Moving or colouring a widget names nothing anew, and the editor asks after each edit.
  const table = last && isNamedAlike(last.project, project) ? last.table : nameObjects(project);
  // The project is replaced even if the table was kept, so that the next call is compared with the
  // latest records.
  last = { project, table };
  return table;
});

/**
 * Holds one project only. One that is named differently pushes out the one before.
 */
let last: { readonly project: ProjectDocument; readonly table: UiIdTable } | undefined;

/**
 * A new components, timers or macros array counts as a change even if its contents are equal,
 * which costs a rerun but no wrong names. Macros matter because they decide conflicts, and the
 * LVGL version because it decides which struct members a widget has and which screen names are
 * taken.
 */
function isNamedAlike(a: ProjectDocument, b: ProjectDocument): boolean {
  return (
    a.components === b.components &&
    a.timers === b.timers &&
    a.macros === b.macros &&
    a.lvglVersion === b.lvglVersion &&
    isSameList(a.screens, b.screens, (x, y) => areWidgetsNamedAlike(x, y, a.lvglVersion))
  );
}

/**
 * Both trees are flattened, and order counts, as numbers follow the walk: swapping two widgets
 * gives them new numbers. Events are compared because they decide which triggers of a component
 * instance get an ID.
 */
function areWidgetsNamedAlike(a: Screen, b: Screen, versionId: string | undefined): boolean {
  return (
    a.name === b.name &&
    a.timers === b.timers &&
    isSameList(
      [...walkWidgets(a.widgets)],
      [...walkWidgets(b.widgets)],
      (x, y) =>
        x.id === y.id &&
        x.type === y.type &&
        x.componentId === y.componentId &&
        x.events === y.events &&
        isSameList(memberNames(x, versionId), memberNames(y, versionId)),
    )
  );
}

/**
 * Screens get 1, 2, 3 by position, as 0 belongs to ID_GLOBAL. Global timers and the objects of
 * each screen all start again at firstObjectId, so an object's number is unique only together with
 * its screen.
 */
function nameObjects(project: ProjectDocument): UiIdTable {
  const { screens, components, timers, macros } = project;
  const screenIds = screens.map((screen, index) => nameScreen(screen, index + 1, components));
  const entries = [
    ...numberFrom(0, [{ kind: 'global', name: 'ID_GLOBAL' }]),
    ...screenIds.map(({ own }) => own),
    ...numberFrom(firstObjectId, globalTimerIds(timers)),
    ...screenIds.flatMap(({ objects }) => objects),
  ];
  const conflicts = findIdConflicts(entries, macros);
  // A name that makes a bad ID is told of once, even if it makes a bad member of a struct too.
  for (const conflict of findCNameConflicts(project, screenIds)) {
    if (!conflicts.some((told) => covers(told, conflict))) conflicts.push(conflict);
  }
  return { entries, ...indexEntries(entries), conflicts };
}

/**
 * The table and the conflict checks have to share these very entry objects, since covers()
 * compares them by identity. Copying an entry on the way would let the same conflict be told
 * twice.
 */
const nameScreen = oncePerRecord(
  (screen: Screen, value: number, components?: readonly ComponentDef[]): ScreenIds => {
    const { name } = screen;
    return {
      screen,
      own: numbered({ kind: 'screen', name: `ID_${name}`, screenName: name }, value),
      objects: numberFrom(firstObjectId, idsOnScreen(screen, components)),
    };
  },
);

/** All that `ui_ids.h` has for a screen. */
export function idNamesOf(screen: Screen, components?: readonly ComponentDef[]): string[] {
  // The same names in the same order as in nameScreen, but without numbers, for callers that have
  // no project at hand.
  return [`ID_${screen.name}`, ...idsOnScreen(screen, components).map(({ name }) => name)];
}

type UnnumberedId = UiIdObject & { readonly name: string };

function numberFrom(first: number, ids: readonly UnnumberedId[]): UiIdEntry[] {
  return ids.map((id, index) => numbered(id, first + index));
}

function numbered(id: UnnumberedId, value: number): UiIdEntry {
  // Pads to four digits: 1 gives 0x0001 and 26 gives 0x001A. Nothing is cut off, so a value above
  // 0xFFFF would get a fifth digit.
  return { ...id, value, hex: `0x${value.toString(16).toUpperCase().padStart(4, '0')}` };
}

/**
 * The ID is built from the handle's fieldName, while varName goes along unchanged for messages.
 */
function globalTimerIds(timers?: readonly TimerDef[]): UnnumberedId[] {
  return nameTimerHandles('ui', timers).map(({ timer, fieldName }) => ({
    kind: 'global-timer',
    name: `ID_GLOBAL_${fieldName}`,
    timerId: timer.id,
    varName: timer.varName,
  }));
}

/** The widgets, each component instance followed by its triggers, and then the timers. */
function idsOnScreen(screen: Screen, components?: readonly ComponentDef[]): UnnumberedId[] {
  const { name: screenName, widgets, timers } = screen;
  const widgetIds = [...walkWidgets(widgets)].flatMap((widget): UnnumberedId[] => {
    const { id: widgetId, varName } = widget;
    const own = { screenName, widgetId, varName, name: memberIdName(screenName, varName) };
    // The name after the spread replaces the widget's own: ID_Main_mine becomes
    // ID_Main_mine_accepted.
    const triggers = usedTriggers(widget, components).map((trigger) => ({
      ...own,
      kind: 'component-trigger' as const,
      triggerId: trigger.id,
      name: `${own.name}_${triggerCName(trigger)}`,
    }));
    // One widget entry for each step of the walk, in its order. screenMembers() pairs widgets with
    // entries by position and relies on this.
    return [{ ...own, kind: 'widget' }, ...triggers];
  });
  const timerIds = nameTimerHandles(screenName, timers).map(({ timer, fieldName }) => ({
    kind: 'screen-timer' as const,
    name: memberIdName(screenName, fieldName),
    screenName,
    timerId: timer.id,
    varName: timer.varName,
    timerField: fieldName,
  }));
  return [...widgetIds, ...timerIds];
}

/** The triggers that the events of a component instance listen to, each once. */
function usedTriggers(
  widget: WidgetNode,
  components: readonly ComponentDef[] | undefined,
): readonly ComponentTrigger[] {
  if (!isComponentInstance(widget)) return [];
  const component = findComponentById(components, widget.componentId);
  // An event without a trigger that can be found yields an empty list, which flatMap drops.
  const triggers = dispatchedEvents(widget.events).flatMap(
    ({ triggerId }) => resolveComponentTrigger(component, triggerId)?.trigger ?? [],
  );
  // The set keeps the order of first use, so triggers are numbered as the events name them, not as
  // the component lists them.
  return [...new Set(triggers)];
}

/**
 * Works one way: a conflict is covered if an earlier one of the same kind has all its entries. If
 * it has one entry more, it is told as well.
 */
function covers(told: IdConflict, conflict: IdConflict): boolean {
  return (
    told.kind === conflict.kind && conflict.entries.every((entry) => told.entries.includes(entry))
  );
}

/**
 * For a repeated key the later entry wins, while the list of entries keeps both. Timers of the
 * project and of screens share one map, and ID_GLOBAL is in none.
 */
function indexEntries(entries: readonly UiIdEntry[]): UiIdIndex {
  const byScreenName = new Map<string, UiIdEntry>();
  const byWidgetId = new Map<string, UiIdEntry>();
  const byTimerId = new Map<string, UiIdEntry>();
  const byTrigger = new Map<string, UiIdEntry>();
  for (const entry of entries) {
    if (entry.kind === 'screen') byScreenName.set(entry.screenName, entry);
    else if (entry.kind === 'widget') byWidgetId.set(entry.widgetId, entry);
    else if (entry.kind === 'component-trigger') {
      // The widget is part of the key because two instances of one component have the same trigger
      // IDs.
      byTrigger.set(triggerKey(entry.widgetId, entry.triggerId), entry);
    } else if (entry.kind !== 'global') byTimerId.set(entry.timerId, entry);
  }
  return { byScreenName, byWidgetId, byTimerId, byTrigger };
}
