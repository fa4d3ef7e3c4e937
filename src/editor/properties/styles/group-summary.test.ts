/*
 * Checks how summedUp merges equal sides, drops zeros and falls back to a single 0.
 */
import { expect, test } from 'vitest';
import { summedUp } from './group-summary.tsx';

test('a folded group tells the numbers that say something', () => {
  // Letters go by position: sides(3, 0, 3, 0) gives T 3, R 0, B 3 and L 0.
  const sides = (...values: number[]) =>
    values.map((value, index) => ['TRBL'.charAt(index), value] as const);
  const gaps = [['R', 10] as const, ['C', 0] as const];
  expect(summedUp([sides(16, 16, 16, 16), gaps])).toEqual([
    ['', 16],
    ['R', 10],
  ]);
  expect(summedUp([sides(3, 0, 3, 0)])).toEqual([
    ['T', 3],
    ['B', 3],
  ]);
  expect(summedUp([sides(0, 0, 0, 0), []])).toEqual([['', 0]]);
  expect(summedUp([])).toEqual([]);
});
