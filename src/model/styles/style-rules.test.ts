/*
 * Checks how two lists of style changes merge, which properties count on which part of a widget,
 * and what a profile takes away.
 */
import { expect, test } from 'vitest';
import {
  isStyleChangeApplicable,
  isStylePropApplicable,
  mergeStyleChanges,
} from './style-rules.ts';

const change = (property: string, value: number) => ({
  property,
  part: 'main',
  state: 'default',
  value,
});

test('a later change replaces the earlier one in its place', () => {
  const base = [change('opa', 1), change('radius', 2)];
  // A Map keeps the place of a key that is set again: opa stays first and takes 4, while pad_top
  // is new and goes to the end.
  expect(mergeStyleChanges(base, [change('pad_top', 3), change('opa', 4)])).toEqual([
    change('opa', 4),
    change('radius', 2),
    change('pad_top', 3),
  ]);
  // toBe asks for the same array, not an equal copy, so a caller can tell by reference that
  // nothing changed.
  expect(mergeStyleChanges(base, [])).toBe(base);
});

test.each([
  ['lv_dropdown', 'list', 'pad_top', true],
  ['lv_dropdown', 'list', 'pad_row', false],
  ['lv_dropdown', 'main', 'text_align', false],
  ['lv_list', 'item_btn', 'bg_color', true],
  ['lv_list', 'item_btn', 'bg_img_src', false],
  ['lv_slider', 'knob', 'font_size', false],
  ['lv_scale', 'items', 'length', true],
  ['lv_scale', 'main', 'length', false],
  ['lv_img', 'main', 'text_color', false],
  ['lv_img', 'main', 'font_size', true],
  ['lv_colorwheel', 'main', 'arc_color', false],
  ['lv_colorwheel', 'main', 'arc_width', true],
  ['lv_label', 'main', 'arc_color', true],
])('on %s, part %s, %s applies: %s', (type, part, property, applies) => {
  // The table names the part before the property; the function takes them the other way round.
  expect(isStylePropApplicable(type, property, part)).toBe(applies);
});

test('a padding counts on every part that the widget has', () => {
  // Padding skips the check of the property but not that of the part: lv_bar has just main and
  // indicator.
  const onKnob = (type: string) =>
    isStyleChangeApplicable(type, { ...change('pad_left', 6), part: 'knob' });
  expect([onKnob('lv_slider'), onKnob('lv_bar')]).toEqual([true, false]);
});

test('a profile hides what its LVGL version lacks', () => {
  // One entry for each way of hiding: the dither mode goes by its property, the tick colour
  // because its whole part is gone.
  const profileStyle = { hiddenProps: ['bg_dither_mode'], hiddenParts: { lv_chart: ['ticks'] } };
  const ditherMode = { property: 'bg_dither_mode', part: 'main', state: 'default', value: 'NONE' };
  const tickColor = { property: 'line_color', part: 'ticks', state: 'default', value: '#000000' };
  const applies = [ditherMode, tickColor].map((change) => [
    isStyleChangeApplicable('lv_chart', change),
    isStyleChangeApplicable('lv_chart', change, profileStyle),
  ]);
  expect(applies).toEqual([
    [true, false],
    [true, false],
  ]);
});
