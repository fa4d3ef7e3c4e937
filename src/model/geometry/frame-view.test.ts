/*
 * Checks how a frame's preview during a drag turns into a shift and a hole.
 */
import { expect, test } from 'vitest';
import { frameViewShift } from './frame-view.ts';

const stored = { x: 100, y: 50, w: 200, h: 80 };

test('what lies around a dragged frame is shifted, and drawn anew only for a new size', () => {
  expect(frameViewShift(null, stored)).toEqual({ hole: stored, isPreview: false });
  expect(frameViewShift(stored, stored)).toEqual({ hole: stored, isPreview: true });
  // The hole keeps the stored corner and takes the preview's width of 210; the shift is 90 - 100 =
  // -10.
  expect(frameViewShift({ x: 90, y: 50, w: 210, h: 80 }, stored)).toEqual({
    translation: { dx: -10, dy: 0 },
    hole: { x: 100, y: 50, w: 210, h: 80 },
    isPreview: true,
  });
});
