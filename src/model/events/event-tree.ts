import type { WidgetNode, WidgetTree } from '../widgets/widget-node.ts';
import { boundKeyboardId } from './keyboard-binding.ts';

/** A widget that has events, or widgets with events inside. */
export interface EventTreeNode {
  readonly widget: WidgetNode;
  /** Events that the user made, once it is known when they happen. */
  readonly eventCount: number;
  readonly children: readonly EventTreeNode[];
}

export function eventTree(widgets: WidgetTree): readonly EventTreeNode[] {
  return widgets.flatMap((widget) => {
    const node = { widget, eventCount: countEvents(widget), children: eventTree(widget.children) };
    return node.eventCount > 0 || node.children.length > 0 ? node : [];
  });
}

/** The node's widget and all below it that the tree lists. */
export function eventTreeIds({ widget, children }: EventTreeNode): readonly string[] {
  return [widget.id, ...children.flatMap(eventTreeIds)];
}

export function countEvents({ events = [] }: Pick<WidgetNode, 'events'>): number {
  return events.filter((event) => event.code && boundKeyboardId(event) === undefined).length;
}
