/*
 * Checks dragging a frame's handles, first with free sides and then with the ratio kept. The
 * expected boxes show which edge, corner or centre line stays put, and where the limits stop the
 * drag.
 */
import { expect, test } from 'vitest';
import type { ResizeHandle } from './component-frame.ts';
import { resizeBoxFromHandle } from './frame-resize.ts';

const stage = { w: 800, h: 480 };
const frame = { x: 100, y: 100, w: 200, h: 100 };

test.each<[ResizeHandle, dx: number, dy: number, x: number, y: number, w: number, h: number]>([
  ['e', 30, 99, 100, 100, 230, 100],
  ['nw', -30, 20, 70, 120, 230, 80],
  // No smaller than 10, no larger than the stage: the opposite edge stays.
  ['e', -900, 0, 100, 100, 10, 100],
  ['w', 900, 0, 290, 100, 10, 100],
  ['e', 900, 0, 100, 100, 800, 100],
  ['n', 0, -900, 100, -280, 200, 480],
])('dragging %s by %i, %i moves only its edges', (handle, dx, dy, x, y, w, h) => {
  // For 'n' by -900 the bottom edge stays at 200 and the height stops at the stage's 480, so y is
  // 200 - 480 = -280.
  expect(resizeBoxFromHandle(frame, handle, dx, dy, stage, false)).toEqual({ x, y, w, h });
});

test('a frame that is larger than the stage may stay so but not grow', () => {
  const wide = { ...frame, w: 1000 };
  // The size at the start of the drag, 1000, replaces the stage's 800 as the upper limit.
  expect(resizeBoxFromHandle(wide, 'e', 50, 0, stage, false)).toEqual(wide);
  expect(resizeBoxFromHandle(wide, 'e', -50, 0, stage, false)).toEqual({ ...wide, w: 950 });
});

test.each<[ResizeHandle, dx: number, dy: number, x: number, y: number, w: number, h: number]>([
  // A corner keeps the opposite corner, a side keeps the middle of the other axis.
  ['se', 100, 0, 100, 100, 300, 150],
  ['nw', 0, -50, 0, 50, 300, 150],
  ['e', 100, 0, 100, 75, 300, 150],
  ['w', -100, 0, 0, 75, 300, 150],
  ['n', 0, -50, 50, 50, 300, 150],
  ['s', 0, 50, 50, 100, 300, 150],
  // Both sides stop as soon as one has reached its limit.
  ['se', 900, 0, 100, 100, 800, 400],
  ['se', -900, -900, 100, 100, 20, 10],
  ['s', 0, 900, -200, 100, 800, 400],
])('with the ratio kept, dragging %s by %i, %i scales the frame', (handle, dx, dy, x, y, w, h) => {
  // For 's' by 900 the height stops at 400, because the width has then reached 800; centred on x
  // 200, the frame starts at -200.
  expect(resizeBoxFromHandle(frame, handle, dx, dy, stage, true)).toEqual({ x, y, w, h });
});

test('a scaled frame stays within the reach of the stage and keeps its ratio', () => {
  const farOut = { x: 2600, y: 100, w: 100, h: 50 };
  const resize = (handle: ResizeHandle, dx: number, dy: number) =>
    resizeBoxFromHandle(farOut, handle, dx, dy, stage, true);
  expect(resize('se', 900, 0)).toEqual({ x: 2600, y: 100, w: 200, h: 100 });
  // The centre, x 2650, is 150 from the reach limit at 2800, so the width stops at 300 and the
  // height at 150.
  expect(resize('n', 0, -900)).toEqual({ x: 2500, y: 0, w: 300, h: 150 });
});
