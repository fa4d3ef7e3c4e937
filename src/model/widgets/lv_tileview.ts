import { scrollbarModeProp } from './shared-props.ts';
import type { WidgetDef } from './widget-def.ts';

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
