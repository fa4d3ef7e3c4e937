/*
 * Repairs the two kinds of owner of widget trees, screens and components, with one shared routine.
 * Each caller checks its list and passes in how the fields of one record are repaired;
 * repairOwners settles the id first, then those fields, then the widgets. The run is shared
 * throughout, so made-up ids and names draw on one counter and repairs end up in one log.
 */
import type { UnknownRecord } from '../../base/is-record.ts';
import { firstScreen } from './new-project.ts';
import { asList, asRecords, isFilledText, readNumber, withFields } from './repair-fields.ts';
import { type RepairRun, toNameCharacters } from './repair-run.ts';
import { repairRecords, repairWidgets } from './repair-widgets.ts';

export function repairScreens(project: UnknownRecord, run: RepairRun): UnknownRecord {
  const list = asList(project.screens);
  // Without a usable list the project still gets one screen to open with, counted as a single
  // repair.
  if (!list) return run.setField(project, 'screens', [firstScreen], 'screens');
  const screens = repairOwners(list, 'screen', run, ({ name, flags, events, timers }, id) => ({
    name: isFilledText(name) ? name : toNameCharacters(id),
    flags: asList(flags),
    events: asRecords(events),
    timers: asList(timers),
  }));
  return withFields(project, { screens });
}

export function repairComponents(project: UnknownRecord, run: RepairRun): UnknownRecord {
  const list = asList(project.components);
  // An absent list already equals undefined, so setField counts nothing; only a value that is no
  // list is logged.
  if (!list) return run.setField(project, 'components', undefined, 'components');
  const components = repairOwners(list, 'component', run, ({ name, w, h, triggers, actions }) => ({
    name: isFilledText(name) ? name : `Component_fix${run.nextNumber()}`,
    w: readNumber(w) ?? 100,
    h: readNumber(h) ?? 100,
    triggers: asList(triggers),
    actions: asList(actions),
  }));
  return withFields(project, { components });
}

/** Repairs the owners of widget trees. What is wrong with their widgets is counted apart. */
function repairOwners(
  list: readonly unknown[],
  owner: 'screen' | 'component',
  run: RepairRun,
  repairFields: (record: UnknownRecord, id: string) => UnknownRecord,
): readonly unknown[] {
  // Gives 'screens' or 'components', the kinds under which the log counts.
  const kind = `${owner}s` as const;
  const passedIds = new Set<string>();
  const repairOwner = (record: UnknownRecord) => {
    // Made before the name, so with a fresh counter a component lacking both becomes
    // component_fix1, named Component_fix2. A filled id stays even if it repeats an earlier one.
    const id = isFilledText(record.id) ? record.id : run.makeFixId(passedIds, owner);
    passedIds.add(id);
    const widgets = asList(record.widgets) ?? [];
    // The widgets go in unrepaired here, so that a difference from the record below means a fault
    // of the owner itself.
    const repaired = withFields(record, { id, widgets, ...repairFields(record, id) });
    const repairedWidgets = repairWidgets(widgets, run);
    if (repaired !== record) run.log.add(kind);
    return withFields(repaired, { widgets: repairedWidgets });
  };
  return repairRecords(list, repairOwner, () => run.log.add(kind));
}
