/*
 * Pins down where the LVGL 8 and LVGL 9 profiles agree and where they differ, from events and
 * theme measures to style property names. The profile functions are called with version names, as
 * a project would supply them.
 */
import { expect, test } from 'vitest';
import {
  profileCapabilities,
  profileEventTypes,
  profileThemeMetrics,
  stylePropRenamer,
} from './profiles.ts';

test('an event that both majors have keeps its label and place in the picker', () => {
  const lvgl9 = new Map(profileEventTypes('v9.6.0').map((event) => [event.code, event]));
  const inBoth = profileEventTypes('v8.3.11').filter((event) => lvgl9.has(event.code));
  expect(inBoth).toHaveLength(44);
  // Whole entries are compared, so a shared event may not differ between the majors in any field.
  expect(inBoth.map((event) => lvgl9.get(event.code))).toEqual(inBoth);
});

test('the label key of an event follows from its code, save for two gestures of LVGL 9', () => {
  const codes = ['LV_EVENT_REFR_EXT_DRAW_SIZE', 'LV_EVENT_GESTURE_UP', 'LV_EVENT_GESTURE_DOWN'];
  const events = profileEventTypes('v9.6.0').filter((event) => codes.includes(event.code));
  // The filter keeps the order of the catalogue, not that of the codes above, which is why the
  // gestures come first.
  expect(events.map((event) => event.labelKey)).toEqual([
    'event.types.gestureTop',
    'event.types.gestureBottom',
    'event.types.refrExtDrawSize',
  ]);
});

test('a project of an unknown version is treated as one of LVGL 8', () => {
  // toBe asks for the same object, so an unknown version has to resolve to the LVGL 8 profile
  // itself and not to a copy.
  expect(profileEventTypes('v7')).toBe(profileEventTypes('v8.3.11'));
  expect(profileCapabilities('v7')).toBe(profileCapabilities('v8.3.11'));
});

test('LVGL 9 judges a display by its longer side, LVGL 8 by its width', () => {
  const sizeClasses = (width: number, height: number) =>
    ['v8.3.11', 'v9.6.0'].map((version) => {
      const metrics = profileThemeMetrics(version);
      return metrics.resolveDispSize(metrics.dispRes(width, height));
    });
  // For 480 by 800, LVGL 8 goes by 480 and gets MEDIUM, while LVGL 9 goes by 800 and gets LARGE.
  expect(sizeClasses(480, 800)).toEqual(['MEDIUM', 'LARGE']);
  expect(sizeClasses(320, 480)).toEqual(['SMALL', 'MEDIUM']);
  // 719 is the last MEDIUM value and 720 the first LARGE one; with the width as the longer side,
  // both majors agree.
  expect(sizeClasses(719, 321)).toEqual(['MEDIUM', 'MEDIUM']);
  expect(sizeClasses(720, 320)).toEqual(['LARGE', 'LARGE']);
});

test('the theme grows in steps with the display', () => {
  const { padDef, padSmall, padTiny, radiusDef, borderWidthDef } = profileThemeMetrics('v8.3.11');
  const measures = [320, 480, 800].map((resolution) => [
    padDef(resolution),
    padSmall(resolution),
    padTiny(resolution),
    radiusDef(resolution),
    borderWidthDef(),
  ]);
  // The measures do not all grow at each step: the radius stays 7 at 480 and becomes 10 only at
  // 800, and the border width takes no resolution at all.
  expect(measures).toEqual([
    [13, 8, 2, 7, 2],
    [16, 10, 5, 7, 2],
    [20, 11, 7, 10, 2],
  ]);
});

test('only LVGL 9 has other names for style properties, and none for some', () => {
  const names = ['bg_img_src', 'bg_color', 'anim_speed'];
  expect(names.map(stylePropRenamer('v8.3.11'))).toEqual(names);
  // A name that did not change passes through, while undefined marks a property that LVGL 9 no
  // longer has.
  expect(names.map(stylePropRenamer('v9.6.0'))).toEqual(['bg_image_src', 'bg_color', undefined]);
});
