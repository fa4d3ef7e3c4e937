import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import { propsOf } from './props-of.ts';
import type { WidgetProperties } from './widget-node.ts';

test('what a slider lacks follows from what it has', () => {
  const slider = aWidget('lv_slider', { properties: { min: -5, bg_color: '#0f0' } });
  expect(propsOf(slider, 'lv_slider')).toEqual({
    min: -5,
    max: 100,
    value: -5,
    left_value: -5,
    mode: 'NORMAL',
    bg_color: '#00ff00',
    radius: undefined,
  });
});

test('a value of the wrong kind counts as absent, as far as it can not be understood', () => {
  const damaged = { year: '2027', mode: 7, text: null, color: 'reddish', show_buttons: 1 };
  const widget = aWidget('', { properties: damaged as unknown as WidgetProperties });
  expect([
    propsOf(widget, 'lv_roller').mode,
    propsOf(widget, 'lv_label').text,
    propsOf(widget, 'lv_led').color,
    propsOf(widget, 'lv_spinbox').show_buttons,
    propsOf(widget, 'lv_calendar').year,
  ]).toEqual(['NORMAL', 'Text', '#FFFFFF', true, new Date().getFullYear()]);
});
