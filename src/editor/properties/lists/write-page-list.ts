import type { ListChange } from '../../../model/widgets/entry-numbers.ts';
import type { WidgetLists } from '../../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { asking } from '../../controls/asking.ts';
import { design } from '../../state/design-store.ts';

/** Stores a list of pages. The widgets on a page go with it, which the user may have to confirm. */
export function writePageList(
  { id }: WidgetNode,
  list: WidgetLists,
  { removed }: ListChange = {},
): void {
  if (removed === undefined) design.setWidgetLists(id, list);
  else void asking.removePage(id, removed);
}
