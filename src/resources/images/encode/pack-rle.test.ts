/*
 * Checks packRle byte by byte, on short inputs and on inputs just over the 128 bytes that one
 * piece holds.
 */
import { expect, test } from 'vitest';
import { packRle } from './pack-rle.ts';

test.each<[readonly number[], readonly number[]]>([
  [[], []],
  [[7], [0, 7]],
  [
    [7, 7],
    [1, 7, 7],
  ],
  [
    [7, 7, 7],
    [254, 7],
  ],
  [
    [5, 5, 7, 7, 7, 5],
    [1, 5, 5, 254, 7, 0, 5],
  ],
])('%j is packed as %j', (bytes, packed) => {
  expect([...packRle(Uint8Array.from(bytes))]).toEqual(packed);
});

test('long runs and long texts are packed in pieces of 128 bytes', () => {
  const run = packRle(new Uint8Array(130));
  // 257 - 128 gives 129; the two zeros left are no run and are copied.
  expect([...run]).toEqual([129, 0, 1, 0, 0]);
  const rising = packRle(Uint8Array.from({ length: 130 }, (_, index) => index));
  expect([rising[0], rising[129], rising.length]).toEqual([127, 1, 132]);
});
