import { groupBy } from '../../base/lists.ts';
import type { MacroDef } from '../macros/macro-def.ts';
import { isCIdentifier } from '../naming/c-identifier.ts';
import { firstObjectId, type IdConflict, type UiIdEntry } from './ui-id-table.ts';

/** The IDs that can't stand together in one header, or whose objects can't keep their names. */
export function findIdConflicts(
  entries: readonly UiIdEntry[],
  macros: readonly MacroDef[] = [],
): IdConflict[] {
  return [...findRefusedObjects(entries), ...findRefusedNames(entries, macros)];
}

type Refusal = readonly [kind: IdConflict['kind'], name: string];

function findRefusedObjects(entries: readonly UiIdEntry[]): IdConflict[] {
  const screensWithTimers = new Set(
    entries.flatMap((entry) => (entry.kind === 'screen-timer' ? [entry.screenName] : [])),
  );
  return entries.flatMap((entry) =>
    listRefusals(entry, screensWithTimers).map(([kind, name]) => ({
      kind,
      name,
      entries: [entry],
    })),
  );
}

/** The event hook has functions of its own called ui_app_GLOBAL, ui_app_event and so on. */
export const reservedScreenNames: ReadonlySet<string> = new Set([
  'GLOBAL',
  'event',
  'event_default',
]);

/** An ID has 16 bits. Only the first one beyond is told of. */
const firstValueBeyond = 0x10000;

function listRefusals(entry: UiIdEntry, screensWithTimers: ReadonlySet<string>): Refusal[] {
  const refusals: Refusal[] = [];
  if (entry.kind === 'screen') {
    const { screenName, value } = entry;
    if (reservedScreenNames.has(screenName)) refusals.push(['reserved-screen-name', screenName]);
    if (value === firstObjectId) refusals.push(['capacity', 'screens']);
    return refusals;
  }
  const scope = 'screenName' in entry ? entry.screenName : 'global timers';
  // The struct of a screen keeps its timers in a member of this name.
  if (entry.kind === 'widget' && entry.varName === 'timers' && screensWithTimers.has(scope)) {
    refusals.push(['reserved-widget-name', 'timers']);
  }
  if (entry.value === firstValueBeyond) refusals.push(['capacity', scope]);
  return refusals;
}

function findRefusedNames(
  entries: readonly UiIdEntry[],
  macros: readonly MacroDef[],
): IdConflict[] {
  const macroNames = new Set(macros.map((macro) => macro.name));
  return [...groupBy(entries, (entry) => entry.name)].flatMap(([name, sharing]) => {
    const kinds: IdConflict['kind'][] = [];
    if (!isCIdentifier(name)) kinds.push('invalid-name');
    if (sharing.length > 1) kinds.push('duplicate-name');
    if (macroNames.has(name)) kinds.push('macro-name');
    return kinds.map((kind) => ({ kind, name, entries: sharing }));
  });
}
