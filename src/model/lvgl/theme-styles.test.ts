/*
 * Looks up theme values for both LVGL majors and three display sizes, and scales font metrics. The
 * expected values come from the real theme tables, so they change with them.
 */
import { expect, test } from 'vitest';
import { resolveThemeDefaultStyle, resolveThemeStyle, scaleFontMetrics } from './theme-styles.ts';

// The three paddings of a button show the size classes: 320 is still SMALL, an unknown resolution
// counts as 480 and so as MEDIUM, and LARGE starts at 720. In LVGL 9 `lv_list` is looked up as
// `lv_obj`, while `lv_meter` has no styles there and falls back to the property's default.
test.each([
  ['a state has its own value', 'lv_btn', 'bg_color', 'checked', 320, 'v8.3.11', '#f44336'],
  ['a state keeps the default value', 'lv_btn', 'bg_color', 'pressed', 320, 'v8.3.11', '#2196f3'],
  ['a small display', 'lv_btn', 'pad_left', 'default', 320, 'v8.3.11', 13],
  ['a display of unknown size', 'lv_btn', 'pad_left', 'default', undefined, 'v8.3.11', 16],
  ['a large display', 'lv_btn', 'pad_left', 'default', 720, 'v8.3.11', 20],
  ['a GIF is an image', 'lv_gif', 'width', 'default', 480, 'v8.3.11', 'content'],
  ['a list of LVGL 9 is a container', 'lv_list', 'width', 'default', 480, 'v9.6.0', 130],
  ['LVGL 9 has no meter', 'lv_meter', 'width', 'default', 480, 'v9.6.0', 0],
  ['what the theme leaves open', 'lv_label', 'bg_color', 'default', 480, 'v8.3.11', '#ffffff'],
  ['what nobody sets', 'lv_label', 'font_size', 'default', 480, 'v8.3.11', undefined],
] as const)('%s', (_, type, property, state, resolution, versionId, value) => {
  const place = { type, part: 'main', state };
  expect(resolveThemeStyle(property, place, { resolution, versionId })).toBe(value);
});

// The sets are merged as small default, large default, small pressed, large pressed, and the later
// one wins for each property.
test('a state on a large display has the changes of both', () => {
  const place = { type: 'lv_list@btn', part: 'main', state: 'pressed' };
  const display = { resolution: 800, versionId: 'v8.3.11' };
  expect(resolveThemeDefaultStyle(place, display)).toEqual({
    width: '100%',
    height: 'content',
    pad_top: 11,
    pad_bottom: 11,
    pad_left: 11,
    pad_right: 11,
    pad_column: 11,
    bg_opa: 255,
    border_color: '#e0e0e0',
    border_side: 'BOTTOM',
    border_width: 1,
    text_color: '#212121',
    transform_width: 20,
  });
});

test('a font size that LVGL lacks is scaled from the nearest one, the smaller of two', () => {
  expect(scaleFontMetrics(14, 'v8.3.11')).toEqual({
    avgAdvance: 8.1263,
    baseLine: 3,
    lineHeight: 16,
  });
  // At equal distance the smaller size stays, since sizes are compared in ascending order and only
  // a strictly nearer one replaces the best. The average advance isn't rounded, hence `closeTo`.
  expect(scaleFontMetrics(32, 'v8.3.11')).toEqual({
    avgAdvance: expect.closeTo(18.442, 3),
    baseLine: 6,
    lineHeight: 34,
  });
});
