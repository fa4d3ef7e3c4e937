import { expect, test } from 'vitest';
import { findWidgetDef, getWidgetRegistry } from './widget-catalogue.ts';
import type { PropValue } from './widget-node.ts';

const typesOf = (versionId: string | undefined) =>
  getWidgetRegistry(versionId)
    .getAllWidgets()
    .map((def) => def.type);

test('LVGL 9 lacks the meter and the colour wheel and adds three types of its own', () => {
  const shared = typesOf('v8.3.11').filter((type) => !['lv_meter', 'lv_colorwheel'].includes(type));
  expect(typesOf('v9.6.0')).toEqual([...shared, 'lv_scale', 'lv_arclabel', 'lv_barcode']);
});

test('a project without a known version has the types of LVGL 8', () => {
  expect(typesOf('v7')).toEqual(typesOf('v8.3.11'));
  expect(findWidgetDef('lv_meter', 'v8.3.11')?.displayName).toBe('Meter');
  expect(findWidgetDef('lv_scale', 'v8.3.11')).toBeUndefined();
});

test('the registry of a version is always the same object', () => {
  expect(getWidgetRegistry('v9.6.0')).toBe(getWidgetRegistry('v9.6.0'));
});

/** The rows that depend on other values and are shown. */
function conditionalRows(type: string, values: Record<string, PropValue>) {
  const props = findWidgetDef(type, 'v9.6.0')?.props ?? [];
  const valueOf = (key: string) =>
    values[key] ?? props.find((prop) => prop.key === key)?.defaultValue;
  return props.filter((prop) => prop.visibleWhen?.(valueOf)).map((prop) => prop.key);
}

test.each([
  ['lv_keyboard', {}, []],
  ['lv_keyboard', { ime_pinyin: true }, ['ime_pinyin_mode']],
  ['lv_scale', { mode: 'HORIZONTAL_TOP', needle_enable: true }, []],
  ['lv_scale', { mode: 'ROUND_OUTER' }, ['angle_range', 'rotation', 'needle_enable']],
  [
    'lv_scale',
    { needle_enable: true },
    ['angle_range', 'rotation', 'needle_enable', 'needle_value', 'needle_length', 'needle_color'],
  ],
])('%s with %o shows the rows %o', (type, values, rows) => {
  expect(conditionalRows(type, values)).toEqual(rows);
});
