/*
 * Checks that `readRecords` ends for size 0, where its loop would never advance.
 */
import { expect, test } from 'vitest';
import { readRecords } from './sfnt-tables.ts';

test('a damaged font whose records have no size has none', () => {
  expect(readRecords(Buffer.alloc(8), 0, 3, 0).next().done).toBe(true);
});
