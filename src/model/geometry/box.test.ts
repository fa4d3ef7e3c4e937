/*
 * Checks the overlap of a clip and a rectangle.
 */
import { expect, test } from 'vitest';
import { intersectRects } from './box.ts';

test('a clip cuts a rectangle, down to nothing when they lie apart', () => {
  const rect = { x: 10, y: 10, w: 20, h: 20 };
  expect(intersectRects(undefined, rect)).toBe(rect);
  expect(intersectRects({ x: 0, y: 15, w: 20, h: 100 }, rect)).toEqual({
    x: 10,
    y: 15,
    w: 10,
    h: 15,
  });
  // The raw width is 30 - 50 = -20, held at 0; the height is still 5.
  expect(intersectRects({ x: 50, y: 10, w: 5, h: 5 }, rect)).toMatchObject({ w: 0, h: 5 });
});
