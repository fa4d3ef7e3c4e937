/*
 * Checks `layoutButtons` on an area of 101 by 61: two rows share 51 px as 25 and 26, and units 3
 * and 1 share 91 px as 68 and 23.
 */
import { expect, test } from 'vitest';
import { layoutButtons } from './button-matrix-layout.ts';

test('buttons fill their area by whole pixels, each row by its own units', () => {
  const area = { x: 16, y: 16, w: 101, h: 61 };
  expect(
    layoutButtons(
      [
        [1, 1, 1],
        [3, 1],
      ],
      area,
      { row: 10, column: 10 },
    ),
  ).toEqual([
    [
      { x: 16, y: 16, w: 27, h: 25 },
      { x: 53, y: 16, w: 27, h: 25 },
      { x: 90, y: 16, w: 27, h: 25 },
    ],
    [
      { x: 16, y: 51, w: 68, h: 26 },
      { x: 94, y: 51, w: 23, h: 26 },
    ],
  ]);
});
