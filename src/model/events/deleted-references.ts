import type { ProjectDocument } from '../project/project-document.ts';
import type { WidgetTree } from '../widgets/widget-node.ts';
import { collectTreeVarNames, collectWidgetIds, walkWidgets } from '../widgets/widget-tree.ts';
import type { EventBinding } from './event-binding.ts';
import { boundKeyboardId } from './keyboard-binding.ts';

/** Hand-written code that names a widget which it is about to lose. */
export interface DeletedVarNameReference {
  readonly deletedVarName: string;
  /** The widget or screen whose event holds the code. */
  readonly ownerLabel: string;
  readonly eventCode: string;
}

/** Searches the events of all screens. */
export function findDeletedVarNameReferences(
  project: ProjectDocument,
  deletedWidgets: WidgetTree,
): DeletedVarNameReference[] {
  const deletedNames = [...collectTreeVarNames(deletedWidgets)];
  const deletedIds = collectWidgetIds(deletedWidgets);
  const references = project.screens.flatMap((screen) => {
    const remaining = [...walkWidgets(screen.widgets)].filter(({ id }) => !deletedIds.has(id));
    return [
      ...remaining.flatMap((widget) => referencesIn(widget.events, widget.varName, deletedNames)),
      ...referencesIn(screen.events, screen.name, deletedNames),
    ];
  });
  return withoutRepeats(references);
}

/** Searches the events of these widgets for the names of others. */
export function findVarNameReferences(
  widgets: WidgetTree,
  names: readonly string[],
): DeletedVarNameReference[] {
  const references = [...walkWidgets(widgets)].flatMap(({ events, varName }) =>
    referencesIn(events, varName, names),
  );
  return withoutRepeats(references);
}

function referencesIn(
  events: readonly EventBinding[] = [],
  ownerLabel: string,
  deletedNames: readonly string[],
): DeletedVarNameReference[] {
  // The code of a keyboard binding is generated and goes with its keyboard.
  const written = events.filter((event) => boundKeyboardId(event) === undefined);
  return written.flatMap((event) => {
    const words = wordsOfCode(event);
    return deletedNames
      .filter((name) => words.has(name))
      .map((deletedVarName) => ({ deletedVarName, ownerLabel, eventCode: event.code }));
  });
}

function wordsOfCode({ actions }: EventBinding): Set<string> {
  const codes = actions.map((action) => (action.type === 'custom-code' && action.customCode) || '');
  return new Set(codes.join('\n').match(/\w+/g));
}

function withoutRepeats(references: DeletedVarNameReference[]): DeletedVarNameReference[] {
  const keyOf = (reference: DeletedVarNameReference) => JSON.stringify(reference);
  return [...new Map(references.map((reference) => [keyOf(reference), reference])).values()];
}
