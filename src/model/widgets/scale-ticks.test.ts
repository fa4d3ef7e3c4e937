import { expect, test } from 'vitest';
import { majorTickCountOf, majorTickEveryFor } from './scale-ticks.ts';

test('a scale counts its first tick as a major one', () => {
  expect(majorTickCountOf(11, 5)).toBe(3);
  expect(majorTickCountOf(0, 5)).toBe(0);
  expect(majorTickCountOf(11, 0)).toBe(0);
});

test('a wished number of major ticks gives their distance', () => {
  expect([1, 3, 6, 100].map((count) => majorTickEveryFor(11, count))).toEqual([11, 5, 2, 1]);
});
