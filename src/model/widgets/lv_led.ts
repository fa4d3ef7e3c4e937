import type { WidgetDef } from './widget-def.ts';

export const led = {
  type: 'lv_led',
  displayName: 'LED',
  category: 'Shape',
  defaultSize: { w: 40, h: 40 },
  props: [
    { key: 'color', label: 'properties.led.color', type: 'COLOR', defaultValue: '#FF0000' },
    {
      key: 'brightness',
      label: 'properties.led.brightness',
      type: 'INT',
      defaultValue: 255,
      min: 0,
      max: 255,
      slider: true,
    },
  ],
} as const satisfies WidgetDef;
