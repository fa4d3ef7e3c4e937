/*
 * Checks the stretch size of a part's background image against expected pixels, using the helper's
 * default project, so several rows depend on its theme and version.
 */
import { expect, test } from 'vitest';
import { aProject, aWidget } from '../../testing/records.ts';
import { partImageSize } from './part-image-size.ts';

/**
 * This padding replaces the theme's 5 on the left only: the knob's side of 20 becomes 20 + 20 + 5
 * = 45 wide, while the height stays 20 + 10 = 30.
 */
const pad = { property: 'pad_left', part: 'knob', state: 'default', value: 20 };
const size = { w: 200, h: 20 };

test.each<[string, string, object, object | undefined]>([
  ['lv_btn', 'main', size, { width: 200, height: 20 }],
  // The filled part shows a piece of an image that is as long as the track.
  ['lv_slider', 'indicator', size, { width: 200, height: 20 }],
  ['lv_slider', 'knob', size, { width: 30, height: 30 }],
  ['lv_slider', 'knob', { ...size, styleChanges: [pad] }, { width: 45, height: 30 }],
  ['lv_switch', 'knob', { w: 60, h: 30 }, { width: 25, height: 24 }],
  ['lv_checkbox', 'indicator', size, { width: 21, height: 21 }],
  ['lv_roller', 'selected', { w: 90, h: 100 }, { width: 90, height: 34 }],
  ['lv_spinbox', 'button', { w: 100, h: 40 }, { width: 33, height: 40 }],
  ['lv_btnmatrix', 'items', size, undefined],
])('an image on a %s: %s is stretched to the size of that part', (type, part, fields, expected) => {
  const widget = aWidget(type, fields);
  expect(partImageSize(widget, { part, state: 'default' }, aProject())).toEqual(expected);
});
