/*
 * Checks how layoutBar places the fill inside bars of fixed sizes. The helper starts from value 50
 * of 0 to 100 in version v9.6.0 without padding, and each case overrides what it is about.
 */
import { expect, test } from 'vitest';
import { drawingTraitsOf } from '../drawing-traits.ts';
import { type BarValues, layoutBar } from './bar-layout.ts';

const level = { w: 200, h: 20 };
const upright = { w: 20, h: 100 };

const indicatorOf = (size: typeof level, values: Partial<BarValues>, pad = 0) =>
  layoutBar(
    size,
    { left: pad, right: pad, top: pad, bottom: pad },
    { mode: 'NORMAL', min: 0, max: 100, value: 50, start: 0, ...values },
    drawingTraitsOf('v9.6.0'),
  ).indicator;

// From -100 to 100 over 200 pixels, -50 lies at 50 and 0 at 100, hence a fill 50 wide from 50. A
// range start of 70 is held to the value 50, which leaves no width.
test.each<[string, typeof level, Partial<BarValues>, object]>([
  ['from the left', level, {}, { x: 0, w: 100 }],
  ['from the bottom', upright, { value: 30 }, { y: 70, h: 30 }],
  ['no further than its end', level, { value: 900 }, { x: 0, w: 200 }],
  ['half without a range', level, { max: 0 }, { w: 100 }],
  ['between two values', level, { mode: 'RANGE', start: 20 }, { x: 40, w: 60 }],
  ['nowhere when it starts behind its value', level, { mode: 'RANGE', start: 70 }, { w: 0 }],
  ['from 0', level, { mode: 'SYMMETRICAL', min: -100, value: -50 }, { x: 50, w: 50 }],
  ['from the left, having no values below 0', level, { mode: 'SYMMETRICAL' }, { x: 0, w: 100 }],
])('a bar is filled %s', (_, size, values, indicator) => {
  // Rows name only the sides they are about; the others aren't compared.
  expect(indicatorOf(size, values)).toMatchObject(indicator);
});

test('a bar at its least value shows nothing of its fill', () => {
  const noPads = { left: 0, right: 0, top: 0, bottom: 0 };
  const values = { mode: 'NORMAL', min: 0, max: 100, value: 0, start: 0 };
  expect(layoutBar(level, noPads, values, drawingTraitsOf('v8.3.11')).isEmpty).toBe(true);
});

test('padding leaves less to fill', () => {
  // Padding of 5 leaves a track of 190 by 10, and half of 190 is 95.
  expect(indicatorOf(level, {}, 5)).toEqual({ x: 5, y: 5, w: 95, h: 10 });
});
