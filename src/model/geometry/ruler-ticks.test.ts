/*
 * Checks which ticks a ruler gets for a given zoom and pan, and where the tick spacing changes
 * with the scale.
 */
import { expect, test } from 'vitest';
import { rulerTicks } from './ruler-ticks.ts';

test('the ticks of a panned ruler stand at round display coordinates, also below 0', () => {
  // The display's left edge is at pixel 10 when centred, and 70 further right when panned.
  const ticks = rulerTicks(1, 70, 480, 500);
  // The origin is at pixel (500 - 480) / 2 + 70 = 80, so pixel 0 shows -80, which is -8 steps of
  // 10.
  expect(ticks[0]).toEqual({ logical: -80, pixel: 0, major: false });
  expect(ticks.at(-1)).toEqual({ logical: 420, pixel: 500, major: false });
  const majors = ticks.filter((tick) => tick.major).map((tick) => tick.logical);
  expect(majors).toEqual([-50, 0, 50, 100, 150, 200, 250, 300, 350, 400]);
});

test.each([
  [0.49, 20, 100],
  [0.5, 10, 50],
  [2, 10, 50],
  [2.01, 4, 20],
])('at scale %d there is a tick every %i pixels and a label every %i', (scale, minor, major) => {
  const ticks = rulerTicks(scale, 0, 800, 600);
  const majors = ticks.filter((tick) => tick.major);
  const step = (list: typeof ticks) => (list[1]?.logical ?? 0) - (list[0]?.logical ?? 0);
  expect([step(ticks), step(majors)]).toEqual([minor, major]);
});

// Scale 0 must return early, since finding the first tick divides by the scale.
test('a ruler without length or scale has no ticks', () => {
  expect([rulerTicks(0, 0, 800, 600), rulerTicks(1, 0, 800, 0)]).toEqual([[], []]);
});
