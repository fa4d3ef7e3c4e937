import type { WidgetLists } from '../../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { asking } from '../../controls/asking.ts';
import { design } from '../../state/design-store.ts';
import { type ListChange, withReindexedEvents } from './button-events.ts';

/** Stores a list whose entries have events of their own. */
export function writeEventList(widget: WidgetNode, list: WidgetLists, change?: ListChange): void {
  if (change) design.updateWidget(widget.id, { ...list, ...withReindexedEvents(widget, change) });
  else design.setWidgetLists(widget.id, list);
}

/** Stores a list of pages. The widgets on a page go with it, which the user may have to confirm. */
export function writePageList(
  { id }: WidgetNode,
  list: WidgetLists,
  { removed = [] }: ListChange = {},
): void {
  const [place] = removed;
  if (place === undefined) design.setWidgetLists(id, list);
  else void asking.removePage(id, place);
}
