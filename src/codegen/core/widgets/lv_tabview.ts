import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { notBuilt } from '../not-built.ts';

export const tabviewContext = () => notBuilt('lv_tabview');

/** The tabs that are made: those with a name. */
export function tabPagesOf({ tabPages = [] }: WidgetNode) {
  // Opening a project doesn't look into its lists: a page may lack its name.
  return tabPages.filter(({ name = '' }) => name.trim());
}
