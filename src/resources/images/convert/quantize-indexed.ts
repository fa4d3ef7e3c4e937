/*
 * Turns an image into a palette and one index a pixel. The colours are counted and grouped first,
 * and the average of each group becomes a palette entry; only then are the pixels dithered against
 * that fixed palette.
 */
import type { DitherAlgorithm } from '../../../model/resources/image-settings.ts';
import { type DecodedImage, opaque, pixelWords } from '../decoded-image.ts';
import { ditherPixels } from './dither.ts';
import { averageColor, type CountedColors, medianCut } from './median-cut.ts';

export interface QuantizeOptions {
  /**
   * Also the length of the palette, however few colours are found. An index is one byte, so more
   * than 256 can't be told apart.
   */
  readonly maxColors: number;
  readonly includeAlpha: boolean;
  readonly dither: DitherAlgorithm;
  /**
   * Has no effect unless includeAlpha is set.
   */
  readonly alphaDither: boolean;
}

export interface IndexedImage {
  /** Blue, green, red, alpha for each colour; 0 for those that aren't needed. */
  readonly palette: Uint8Array;
  /** One a pixel. */
  readonly indices: Uint8Array;
}

export function quantizeIndexed(image: DecodedImage, options: QuantizeOptions): IndexedImage {
  const { maxColors, includeAlpha, dither, alphaDither } = options;
  // As signed numbers, which a map finds much faster.
  const toColor = (word: number) => (includeAlpha ? word : word | opaque) | 0;
  // The order of the groups is the order of the palette, so a place in this list is the index that
  // gets stored.
  const colors = medianCut(countColors(image, toColor), maxColors).map(averageColor);

  const indices = new Uint8Array(image.width * image.height);
  // Spares the search through the palette for a colour that came up before.
  const knownIndices = new Map<number, number>();
  const step = maxColors <= 16 ? 24 : 6;
  // At 0, neither ORDERED nor the spreading of errors touches alpha.
  const alphaStep = includeAlpha && alphaDither ? step : 0;
  ditherPixels(image, dither, [step, step, step, alphaStep], (word, place) => {
    const color = toColor(word);
    const index = knownIndices.get(color) ?? nearestIndex(colors, color);
    knownIndices.set(color, index);
    indices[place] = index;
    // The error of the pixel is measured against this palette colour.
    return colors[index] ?? 0;
  });
  const palette = new Uint32Array(maxColors);
  palette.set(colors);
  return { palette: new Uint8Array(palette.buffer), indices };
}

/** The colours of an image, in the order in which they first appear. */
function countColors(image: DecodedImage, toColor: (word: number) => number): CountedColors {
  const counts = new Map<number, number>();
  for (const word of pixelWords(image.pixels)) {
    const color = toColor(word);
    counts.set(color, (counts.get(color) ?? 0) + 1);
  }
  // Storing them as Uint32 makes the signed keys unsigned again.
  return { words: Uint32Array.from(counts.keys()), counts: Uint32Array.from(counts.values()) };
}

/** The first of several that are equally near. */
function nearestIndex(colors: readonly number[], color: number): number {
  let nearest = 0;
  let smallestDistance = Infinity;
  for (let index = 0; index < colors.length && smallestDistance > 0; index++) {
    const distance = squaredDistance(colors[index] ?? 0, color);
    // Skipping equal distances keeps the lower index.
    if (distance >= smallestDistance) continue;
    smallestDistance = distance;
    nearest = index;
  }
  return nearest;
}

function squaredDistance(a: number, b: number): number {
  const blue = (a & 0xff) - (b & 0xff);
  const green = ((a >>> 8) & 0xff) - ((b >>> 8) & 0xff);
  const red = ((a >>> 16) & 0xff) - ((b >>> 16) & 0xff);
  const alpha = (a >>> 24) - (b >>> 24);
  return blue * blue + green * green + red * red + alpha * alpha;
}
