/*
 * Holds isSafeGif against ordinary files, cut off at each length, and against odd ones before and
 * after resampling.
 */
import { expect, test } from 'vitest';
import { aPlainGif, oddGifs } from '../../../testing/odd-gifs.ts';
import { sampleImages } from '../../../testing/sample-images.ts';
import { resampleGif } from '../../core/images/gif/resample-gif.ts';
import { isSafeGif } from './is-safe-gif.ts';

test('files as most programs write them are safe, unless they break off', () => {
  const plain = aPlainGif({ width: 5, height: 5, isInterlaced: true });
  for (const gif of [plain, sampleImages['flag.gif'], sampleImages['turning.gif']]) {
    // Lengths from 1 to the whole file. Only the last may pass, so even one missing byte has to be
    // noticed.
    const lengths = Array.from(gif, (_, index) => index + 1);
    expect(lengths.filter((length) => isSafeGif(gif.subarray(0, length)))).toEqual([gif.length]);
  }
});

test.each(Object.entries(oddGifs))('%s is not safe until it is written anew', (_, gif) => {
  expect(isSafeGif(gif)).toBe(false);
  const anew = resampleGif(gif, { width: 40, height: 20 });
  // Where resampleGif gives no result, only the refusal above is checked.
  if (anew) expect(isSafeGif(anew)).toBe(true);
});
