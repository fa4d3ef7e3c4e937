/*
 * Checks the conversion from page to display pixels and the shift that puts a dragged overlay
 * under the pointer.
 */
import { expect, test } from 'vitest';
import { clientToDisplayPoint, snapOverlayToPointer } from './pointer.ts';

test('a point on a stage at half size counts twice from its corner', () => {
  const frameRect = { left: 100, top: 50, width: 400 };
  // The scale is 400 / 800 = 0.5, so 10 and 20 page pixels become 20 and 40.
  expect(clientToDisplayPoint({ x: 110, y: 70 }, frameRect, 800)).toEqual({ x: 20, y: 40 });
});

test('a stage that is not laid out yet counts at full size', () => {
  const frameRect = { left: 0, top: 0, width: 0 };
  expect(clientToDisplayPoint({ x: 10, y: 20 }, frameRect, 800)).toEqual({ x: 10, y: 20 });
});

test('the overlay moves its corner under the pointer and keeps its scale', () => {
  const transform = { x: 5, y: 5, scaleX: 1, scaleY: 1 };
  // The x is 5 + 130 - 100 = 35; without a node rectangle the same transform object comes back.
  expect(snapOverlayToPointer(transform, { x: 130, y: 80 }, { left: 100, top: 70 })).toEqual({
    x: 35,
    y: 15,
    scaleX: 1,
    scaleY: 1,
  });
  expect(snapOverlayToPointer(transform, { x: 130, y: 80 }, null)).toBe(transform);
});
