import { defaultTilePages } from '../../../model/widgets/default-pages.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { notBuilt } from '../not-built.ts';

export const tileviewContext = () => notBuilt('lv_tileview');

/** The names of the tiles that are made. */
export function tileNamesOf({ tilePages = [] }: WidgetNode): readonly string[] {
  const named = tilePages.map((name) => name.trim()).filter((name) => name);
  return named.length > 0 ? named : defaultTilePages;
}
