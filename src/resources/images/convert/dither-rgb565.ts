/*
 * Rounds each channel to the nearest level that five bits for blue and red or six for green can
 * tell, and widens it to a byte again. ditherPixels gets that colour back as the answer; alpha
 * passes through unchanged.
 */
import type { DitherAlgorithm } from '../../../model/resources/image-settings.ts';
import { type DecodedImage, imageOfWords } from '../decoded-image.ts';
import { ditherPixels } from './dither.ts';
import { expand5to8, expand6to8 } from './true-color.ts';

/** Leaves only colours that RGB565 can hold, so that packing the image loses nothing more. */
export function ditherRgb565(image: DecodedImage, dither: DitherAlgorithm): DecodedImage {
  if (dither === 'NONE') return image;
  const { width, height } = image;
  const words = new Uint32Array(width * height);
  ditherPixels(image, dither, [8, 4, 8, 0], (word, index) => {
    // Blue 100 becomes level 12 and returns as 99, so 1 is left for the neighbours.
    const blue = expand5to8(Math.round(((word & 0xff) * 31) / 255));
    const green = expand6to8(Math.round((((word >>> 8) & 0xff) * 63) / 255));
    const red = expand5to8(Math.round((((word >>> 16) & 0xff) * 31) / 255));
    const fitted = (word & 0xff000000) | (red << 16) | (green << 8) | blue;
    words[index] = fitted;
    return fitted;
  });
  return imageOfWords(width, height, words);
}
