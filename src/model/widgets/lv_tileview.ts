import { defaultTilePages } from './default-pages.ts';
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

/** The texts on the tiles. One without a name is a tile all the same. */
export function tileNamesOf({ tilePages = [] }: WidgetNode): readonly string[] {
  return tilePages.length > 0 ? tilePages.map((name) => name.trim()) : defaultTilePages;
}
