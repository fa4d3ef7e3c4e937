import { groupBy } from '../../../base/lists.ts';
import {
  type ActionOf,
  type EventAction,
  targetWidgetIdOf,
} from '../../../model/events/event-action.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { StyleChange } from '../../../model/styles/style-change.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { designActions, designWidgets } from '../project/design-contents.ts';

// What actions do to a widget, by its id. Its fonts have to be ready for it.

/** The texts that actions write there. */
export function collectActionTexts(project: ProjectDocument): Map<string, string[]> {
  return collectByTarget(project, ({ valueChanges = [] }) =>
    valueChanges
      .filter(({ property, value }) => property === 'text' && value !== '')
      .map(({ value }) => String(value)),
  );
}

/** The styles that each action sets there. */
export function collectActionStyles(
  project: ProjectDocument,
): Map<string, (readonly StyleChange[])[]> {
  return collectByTarget(project, ({ styleChanges }) => (styleChanges ? [styleChanges] : []));
}

function collectByTarget<T>(
  project: ProjectDocument,
  valuesOf: (action: ActionOf<'set-style'>) => readonly T[],
): Map<string, T[]> {
  const aimed = [
    ...designActions(project).map((action) => ({ action, widgetId: targetWidgetIdOf(action) })),
    ...designWidgets(project).flatMap(actionsOnItself),
  ];
  const values = aimed.flatMap(({ action, widgetId }) =>
    widgetId && action.type === 'set-style'
      ? valuesOf(action).map((value) => ({ widgetId, value }))
      : [],
  );
  const byWidget = groupBy(values, ({ widgetId }) => widgetId);
  return new Map([...byWidget].map(([id, own]) => [id, own.map(({ value }) => value)]));
}

/** An action without a target means the widget whose event it belongs to. */
function actionsOnItself({
  id,
  events = [],
}: WidgetNode): { action: EventAction; widgetId: string }[] {
  return events
    .flatMap(({ actions }) => actions)
    .filter((action) => !targetWidgetIdOf(action))
    .map((action) => ({ action, widgetId: id }));
}
