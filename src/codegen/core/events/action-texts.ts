import { type EventAction, targetWidgetIdOf } from '../../../model/events/event-action.ts';
import { groupBy } from '../../../base/lists.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { designActions, designWidgets } from '../project/design-contents.ts';

/** By widget id the texts that actions write there. Its font needs their characters as well. */
export function collectActionTexts(project: ProjectDocument): Map<string, string[]> {
  const writes = [
    ...designActions(project).flatMap((action) => writesOf(action, targetWidgetIdOf(action))),
    ...designWidgets(project).flatMap(writesIntoItself),
  ];
  const byWidget = groupBy(writes, ({ widgetId }) => widgetId);
  return new Map([...byWidget].map(([id, own]) => [id, own.map(({ text }) => text)]));
}

function writesIntoItself({ id, events = [] }: WidgetNode) {
  const actions = events.flatMap((event) => event.actions);
  return actions.filter((action) => !targetWidgetIdOf(action)).flatMap((a) => writesOf(a, id));
}

function writesOf(action: EventAction, widgetId?: string) {
  if (!widgetId || action.type !== 'set-style') return [];
  return (action.valueChanges ?? []).flatMap(({ property, value }) =>
    property === 'text' && value !== '' ? [{ widgetId, text: String(value) }] : [],
  );
}
