import { defaultTilePages, pageNames } from './default-pages.ts';
import { scrollbarModeProp } from './shared-props.ts';
import type { WidgetDef } from './widget-def.ts';
import type { WidgetNode } from './widget-node.ts';

export const tileview = {
  type: 'lv_tileview',
  displayName: 'Tileview',
  category: 'Table',
  defaultSize: { w: 250, h: 200 },
  container: true,
  props: [
    {
      key: 'dir',
      label: 'properties.direction',
      type: 'ENUM',
      defaultValue: 'VERTICAL',
      options: ['VERTICAL', 'HORIZONTAL'],
    },
    scrollbarModeProp,
  ],
} as const satisfies WidgetDef;

/** The names of the tiles that are made. */
export function tileNamesOf({ tilePages }: WidgetNode): readonly string[] {
  return pageNames(tilePages, defaultTilePages);
}

/**
 * For each page of the editor the index of its tile. Pages without a name have none, but the widgets
 * on the others count them.
 */
export function tileIndexes({ tilePages = [] }: WidgetNode): readonly (number | undefined)[] {
  let count = 0;
  const indexes = tilePages.map((name) => (name.trim() ? count++ : undefined));
  return count > 0 ? indexes : [...defaultTilePages.keys()];
}
