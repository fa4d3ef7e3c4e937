import { scrollbarModeProp } from './shared-props.ts';
import type { WidgetDef } from './widget-def.ts';

export const menu = {
  type: 'lv_menu',
  displayName: 'Menu',
  category: 'Table',
  defaultSize: { w: 300, h: 300 },
  container: true,
  props: [
    { key: 'title', label: 'properties.widgetTitle', type: 'TEXT', defaultValue: 'menu' },
    scrollbarModeProp,
  ],
} as const satisfies WidgetDef;
