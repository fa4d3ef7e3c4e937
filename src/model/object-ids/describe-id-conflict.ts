/*
 * Turns a conflict into a sentence: its kind picks the wording, and each entry is described by
 * what the designer calls it and where it stands. Both switches return from each case and have no
 * default, so a new kind needs a case of its own, which TypeScript's strict null checks will ask
 * for.
 */
import { isTypeOfC } from './c-name.ts';
import type { IdConflict, NamedObject } from './ui-id-table.ts';

/** One line in English, as the generator's error and the editor show it. */
export function describeIdConflict({ kind, name, entries }: IdConflict): string {
  const objects = entries.map(describeIdEntry).join(', ');
  switch (kind) {
    case 'duplicate-name':
      // For screens whose files clash, the name is in lower case: Main and main are told as
      // "main", followed by both screens as they are spelled.
      return `${name} is used by more than one object: ${objects}`;
    case 'macro-name':
      return `${name} has the same name as a project macro: ${objects}`;
    case 'invalid-name':
      return `${name} is not a valid C identifier: ${objects}`;
    case 'reserved-screen-name':
      return (
        `Screen name "${name}" is reserved (it would clash with ui_app_${name} / ID_${name} ` +
        'used by the event callback hook)'
      );
    case 'taken-screen-name': {
      // Only the first of the reasons in isTakenByHeaders() is told apart. The name size gives
      // "size_t is a type of C", while ui_manager gets the general wording.
      const taken = isTypeOfC(name)
        ? `${name}_t is a type of C`
        : 'LVGL or the generated code has it';
      return `Screen name "${name}" is reserved (${taken})`;
    }
    case 'reserved-widget-name':
      return (
        `Widget name "${name}" is reserved on a screen with timers (the screen struct keeps ` +
        `the timer handles in its "timers" member): ${objects}`
      );
    case 'capacity':
      return `Too many objects in ${name}: ID range exhausted at ${objects}`;
  }
}

function describeIdEntry(entry: NamedObject): string {
  switch (entry.kind) {
    case 'global':
      return 'ID_GLOBAL';
    case 'screen':
      return `screen "${entry.screenName}"`;
    case 'widget':
      return `widget "${entry.varName}" (screen "${entry.screenName}")`;
    case 'component-trigger':
      return `component instance "${entry.varName}" trigger (screen "${entry.screenName}")`;
    case 'screen-timer':
      return `timer "${entry.varName}" (screen "${entry.screenName}")`;
    case 'global-timer':
      return `global timer "${entry.varName}"`;
    case 'component':
      return `component "${entry.componentName}"`;
    case 'component-widget':
      return `widget "${entry.varName}" (component "${entry.componentName}")`;
  }
}
