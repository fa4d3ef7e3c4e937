import type { WidgetDef } from './widget-def.ts';

export const switchWidget = {
  type: 'lv_switch',
  displayName: 'Switch',
  category: 'Button',
  defaultSize: { w: 60, h: 30 },
  props: [],
} as const satisfies WidgetDef;
