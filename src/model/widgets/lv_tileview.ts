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
