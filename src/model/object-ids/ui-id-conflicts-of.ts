/*
 * Narrows the conflicts found in a whole project down to those that involve one widget, timer or
 * screen. IDs are assigned for the full project first and filtered afterwards, because a name
 * clashes with others that may belong elsewhere. To try out a new name, a renamed project is built
 * and put through the same filter, so the answer covers clashes that the new name would cause.
 */
import { changeFields, each } from '../../base/change-fields.ts';
import type { ProjectDocument } from '../project/project-document.ts';
import type { WidgetTree } from '../widgets/widget-node.ts';
import { updateWidgetIn } from '../widgets/widget-tree.ts';
import { assignUiIds } from './assign-ui-ids.ts';
import type { IdConflict, NamedObject } from './ui-id-table.ts';

export type ConflictSubject =
  { readonly widgetId: string } | { readonly timerId: string } | { readonly screenName: string };

/** What stands in the way of generating code for a widget, a timer or a screen. */
export function uiIdConflictsOf(project: ProjectDocument, subject: ConflictSubject): IdConflict[] {
  return assignUiIds(project).conflicts.filter(({ entries }) =>
    entries.some((entry) => isAbout(entry, subject)),
  );
}

/** What would stand in the way of generating code if a widget had another name. */
export function renameIdConflicts(
  project: ProjectDocument,
  widgetId: string,
  varName: string,
): IdConflict[] {
  const rename = (tree: WidgetTree) =>
    updateWidgetIn(tree, widgetId, (widget) => ({ ...widget, varName }));
  // Components are gone through as well: their widgets have no IDs, but can still be entries of a
  // conflict.
  const renamed = changeFields(project, {
    screens: each((screen) => changeFields(screen, { widgets: rename })),
    components: each((component) => changeFields(component, { widgets: rename })),
  });
  return uiIdConflictsOf(renamed, { widgetId });
}

function isAbout(entry: NamedObject, subject: ConflictSubject): boolean {
  // A component trigger carries the widgetId of its instance, so a clash over a trigger's name
  // also shows up at the instance.
  if ('widgetId' in subject) return 'widgetId' in entry && entry.widgetId === subject.widgetId;
  if ('timerId' in subject) return 'timerId' in entry && entry.timerId === subject.timerId;
  // Widgets, triggers and screen timers have a screenName too. Without the test of the kind, a
  // screen would list the conflicts of everything on it.
  return entry.kind === 'screen' && entry.screenName === subject.screenName;
}
