/*
 * Checks the format names by LVGL version and colour depth.
 */
import { expect, test } from 'vitest';
import { imageColorFormatNames } from './image-format-names.ts';

/**
 * Rows for version 9 expect these words unchanged; rows for version 8 don't contain them.
 */
const labels = { INDEXED_8BIT: 'opaque', INDEXED_8BIT_ALPHA: 'transparent' };

test.each([
  [8, 32, ['RGB888', 'ARGB8888', 'L8_RGB888', 'L8_ARGB8888']],
  [8, 16, ['RGB565', 'ARGB8565', 'L8_RGB565', 'L8_ARGB8565']],
  [8, 1, ['RGB1', 'ARGB1', 'L8_RGB1', 'L8_ARGB1']],
  [9, 32, ['XRGB8888', 'ARGB8888', 'opaque', 'transparent']],
  [9, 24, ['RGB888', 'ARGB8888', 'opaque', 'transparent']],
  [9, 16, ['RGB565', 'RGB565A8', 'opaque', 'transparent']],
])('LVGL %i calls its formats at %i bits %j', (major, colorDepth, names) => {
  // Object.values makes the key order count: true colour, with alpha, indexed, indexed with alpha.
  expect(Object.values(imageColorFormatNames(colorDepth, major === 9, labels))).toEqual(names);
});
