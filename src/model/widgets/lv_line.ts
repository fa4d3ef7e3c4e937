import type { WidgetDef } from './widget-def.ts';

export const line = {
  type: 'lv_line',
  displayName: 'Line',
  category: 'Shape',
  defaultSize: { w: 100, h: 50 },
  props: [
    { key: 'points', label: 'properties.line.pointsCoords', type: 'TEXT', defaultValue: '' },
    { key: 'y_invert', label: 'properties.line.yInvert', type: 'BOOL', defaultValue: false },
  ],
} as const satisfies WidgetDef;
