import type { ValueOf, WidgetDef } from './widget-def.ts';

export const scale = {
  type: 'lv_scale',
  displayName: 'Scale',
  category: 'Gauge',
  defaultSize: { w: 150, h: 150 },
  props: [
    {
      key: 'mode',
      label: 'properties.scale.mode',
      type: 'ENUM',
      defaultValue: 'ROUND_INNER',
      options: [
        'ROUND_INNER',
        'ROUND_OUTER',
        'HORIZONTAL_TOP',
        'HORIZONTAL_BOTTOM',
        'VERTICAL_LEFT',
        'VERTICAL_RIGHT',
      ],
    },
    { key: 'min', label: 'properties.minValue', type: 'INT', defaultValue: 0 },
    { key: 'max', label: 'properties.maxValue', type: 'INT', defaultValue: 100 },
    {
      key: 'total_tick_count',
      label: 'properties.scale.totalTickCount',
      type: 'INT',
      defaultValue: 11,
      min: 2,
      max: 255,
    },
    {
      key: 'major_tick_every',
      label: 'properties.scale.majorTickEvery',
      type: 'INT',
      defaultValue: 5,
      min: 1,
      max: 255,
    },
    { key: 'label_show', label: 'properties.scale.labelShow', type: 'BOOL', defaultValue: true },
    {
      key: 'angle_range',
      label: 'properties.scale.angleRange',
      type: 'INT',
      defaultValue: 270,
      min: 0,
      max: 360,
      visibleWhen: isRound,
    },
    {
      key: 'rotation',
      label: 'properties.scale.rotation',
      type: 'INT',
      defaultValue: 135,
      min: 0,
      max: 360,
      visibleWhen: isRound,
    },
    {
      key: 'needle_enable',
      label: 'properties.scale.needleEnable',
      type: 'BOOL',
      defaultValue: false,
      visibleWhen: isRound,
    },
    {
      key: 'needle_value',
      label: 'properties.scale.needleValue',
      type: 'INT',
      defaultValue: 0,
      visibleWhen: hasNeedle,
    },
    {
      key: 'needle_length',
      label: 'properties.scale.needleLength',
      type: 'INT',
      defaultValue: -20,
      visibleWhen: hasNeedle,
    },
    {
      key: 'needle_color',
      label: 'properties.scale.needleColor',
      type: 'COLOR',
      defaultValue: '#FF0000',
      visibleWhen: hasNeedle,
    },
  ],
} as const satisfies WidgetDef;

function isRound(valueOf: ValueOf): boolean {
  return ['ROUND_INNER', 'ROUND_OUTER'].includes(String(valueOf('mode')));
}

function hasNeedle(valueOf: ValueOf): boolean {
  return isRound(valueOf) && valueOf('needle_enable') === true;
}
