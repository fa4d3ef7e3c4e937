import { filterSame, mapSame } from '../../base/lists.ts';
import type { WidgetNode, WidgetTree } from '../widgets/widget-node.ts';
import { mapWidgetTree } from '../widgets/widget-tree.ts';
import type { EventAction } from './event-action.ts';
import type { EventBinding } from './event-binding.ts';

/** Changes the events of every widget that has some. */
export function mapWidgetEvents(
  tree: WidgetTree,
  change: (events: readonly EventBinding[], widget: WidgetNode) => readonly EventBinding[],
): WidgetTree {
  return mapWidgetTree(tree, (widget) => {
    const events = widget.events && change(widget.events, widget);
    return events === widget.events ? widget : { ...widget, events };
  });
}

/** Removes actions; an event stays when it has none left. */
export function dropActions(
  events: readonly EventBinding[],
  isDropped: (action: EventAction) => boolean,
): readonly EventBinding[] {
  return mapSame(events, (event) => {
    const actions = filterSame(event.actions, (action) => !isDropped(action));
    return actions === event.actions ? event : { ...event, actions };
  });
}

/** Removes actions in a whole tree. An event that has lost all of its actions goes as well. */
export function dropTreeActions(
  tree: WidgetTree,
  isDropped: (action: EventAction) => boolean,
): { readonly widgets: WidgetTree; readonly dropped: number } {
  let dropped = 0;
  const countDropped = (action: EventAction) => {
    const drops = isDropped(action);
    if (drops) dropped++;
    return drops;
  };
  const widgets = mapWidgetEvents(tree, (events) => {
    const kept = dropActions(events, countDropped);
    return kept.filter((event, i) => event === events[i] || event.actions.length > 0);
  });
  return { widgets, dropped };
}
