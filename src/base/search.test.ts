/*
 * Checks `subsequenceMatch` on one text: case is ignored, order counts, and 'copyy' needs a second
 * y.
 */
import { expect, test } from 'vitest';
import { subsequenceMatch } from './search.ts';

test('letters are found in their order, whatever stands between them', () => {
  const found = ['', 'cpy', 'COPY', 'yc', 'copyy'].map((query) => subsequenceMatch(query, 'Copy'));
  expect(found).toEqual([true, true, true, false, false]);
});
