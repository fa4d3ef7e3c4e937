/*
 * Pins the limits that keep a component's frame near its stage, and what a pointer press on the
 * frame takes hold of.
 */
import { expect, test } from 'vitest';
import { clampFrameBox, frameHandleAt, growToFit, moveFrameBox } from './component-frame.ts';

const stage = { w: 800, h: 480 };

test('a frame stays within 2000 pixels of the stage and keeps its size when it moves', () => {
  const wide = { x: 0, y: 0, w: 1000, h: 50 };
  expect(moveFrameBox(wide, -9000, -9000, stage)).toEqual({ ...wide, x: -2000, y: -2000 });
  // The far corner may reach 2000 past the stage: x ends at 800 + 2000 - 1000 = 1800, y at 480 +
  // 2000 - 50 = 2430.
  expect(moveFrameBox(wide, 9000, 9000, stage)).toEqual({ ...wide, x: 1800, y: 2430 });
});

test('a frame is no smaller than 10 pixels and no larger than the stage or what it was', () => {
  const box = { x: 2.5, y: -2.5, w: 1000, h: 3 };
  // Math.round takes halves upwards, so 2.5 becomes 3 but -2.5 becomes -2.
  expect(clampFrameBox(box, stage)).toEqual({ x: 3, y: -2, w: 800, h: 10 });
  expect(clampFrameBox(box, stage, growToFit(box, stage))).toMatchObject({ w: 1000 });
  expect(clampFrameBox(box, { w: 800, h: 6 })).toMatchObject({ h: 6 });
});

test('the pointer finds edges from both sides, and the inside moves the frame', () => {
  const box = { x: 100, y: 100, w: 200, h: 80 };
  const handles = [
    [103, 97],
    [200, 180],
    [306, 140],
    [200, 140],
    [90, 140],
    [200, 187],
  ].map(([x = 0, y = 0]) => frameHandleAt(box, x, y, 6));
  expect(handles).toEqual(['nw', 's', 'e', 'move', undefined, undefined]);
  // In so small a box 102 is near all four edges; top and left are tested first and win.
  expect(frameHandleAt({ ...box, w: 4, h: 4 }, 102, 102, 6)).toBe('nw');
});
