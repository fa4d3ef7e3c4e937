import { expect, test } from 'vitest';
import { arrowSteps } from './arrow-steps.ts';

// Two rows of three and, under a heading, one of two.
const places = [0, 1, 2, 3, 4, 5, 6, 7].map((index) => ({
  x: 80 * (index % 3),
  y: 70 * Math.floor(index / 3) + (index > 5 ? 30 : 0),
}));

test.each([
  { key: 'ArrowRight', from: 2, to: 3 },
  { key: 'ArrowLeft', from: 3, to: 2 },
  { key: 'ArrowDown', from: 1, to: 4 },
  { key: 'ArrowDown', from: 5, to: 7 },
  { key: 'ArrowUp', from: 6, to: 3 },
  { key: 'ArrowUp', from: 1, to: -1 },
  { key: 'End', from: 1, to: 7 },
])('$key leads from item $from to item $to', ({ key, from, to }) => {
  expect(arrowSteps[key]?.(places, from)).toBe(to);
});
