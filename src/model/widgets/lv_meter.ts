import type { WidgetDef } from './widget-def.ts';

export const meter = {
  type: 'lv_meter',
  displayName: 'Meter',
  category: 'Gauge',
  defaultSize: { w: 150, h: 150 },
  props: [],
} as const satisfies WidgetDef;
