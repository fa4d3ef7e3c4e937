import type { DitherAlgorithm } from '../../../model/resources/image-settings.ts';
import { type DecodedImage, pixelWords } from '../decoded-image.ts';
import { bayerMatrix8, type DitherKernel, ditherKernels } from './dither-kernels.ts';

/** How far ORDERED moves blue, green, red and alpha. Alpha without a step is never dithered. */
export type DitherSteps = readonly [blue: number, green: number, red: number, alpha: number];

/** Gets the colour that a pixel should have, and answers the one that it gets. */
export type ReplaceColor = (word: number, index: number) => number;

/**
 * Has every pixel replaced by a colour that there is, so that the pixels around it make up for what
 * it loses.
 */
export function ditherPixels(
  image: DecodedImage,
  algorithm: DitherAlgorithm,
  steps: DitherSteps,
  replace: ReplaceColor,
): void {
  if (algorithm === 'NONE') replaceColors(image, replace);
  else if (algorithm === 'ORDERED') ditherOrdered(image, steps, replace);
  else diffuseErrors(image, ditherKernels[algorithm], steps[3] > 0 ? 4 : 3, replace);
}

function replaceColors({ pixels }: DecodedImage, replace: ReplaceColor): void {
  let index = 0;
  for (const word of pixelWords(pixels)) replace(word, index++);
}

function ditherOrdered(
  { width, height, pixels }: DecodedImage,
  steps: DitherSteps,
  replace: ReplaceColor,
): void {
  const colors = new Float64Array(4);
  for (let index = 0; index < width * height; index++) {
    const x = index % width;
    const y = Math.floor(index / width);
    const threshold = (bayerMatrix8[y % 8]?.[x % 8] ?? 0) / 64 - 0.5;
    for (let channel = 0; channel < 4; channel++) {
      colors[channel] = (pixels[index * 4 + channel] ?? 0) + threshold * (steps[channel] ?? 0);
    }
    replace(wordAt(colors, 0), index);
  }
}

function diffuseErrors(
  { width, height, pixels }: DecodedImage,
  { divisor, taps }: DitherKernel,
  channelCount: number,
  replace: ReplaceColor,
): void {
  const colorsOfRow = (y: number) =>
    new Float64Array(pixels.subarray(y * width * 4, (y + 1) * width * 4));
  // No error goes further down than two rows. Below the image a row is empty.
  const rows = [colorsOfRow(0), colorsOfRow(1), colorsOfRow(2)];
  for (let y = 0; y < height; y++) {
    const row = rows[0] ?? colorsOfRow(y);
    for (let x = 0; x < width; x++) {
      const chosen = replace(wordAt(row, x * 4), y * width + x);
      for (let channel = 0; channel < channelCount; channel++) {
        const error = (row[x * 4 + channel] ?? 0) - ((chosen >>> (channel * 8)) & 0xff);
        for (const [dx, dy, weight] of taps) {
          const target = rows[dy];
          const at = (x + dx) * 4 + channel;
          const value = target?.[at];
          if (target && value !== undefined) target[at] = value + (error * weight) / divisor;
        }
      }
    }
    rows.shift();
    rows.push(colorsOfRow(y + 3));
  }
}

/** The whole numbers next to the colours, within what a byte can hold. */
function wordAt(colors: Float64Array, at: number): number {
  return (
    clampByte(colors[at]) |
    (clampByte(colors[at + 1]) << 8) |
    (clampByte(colors[at + 2]) << 16) |
    (clampByte(colors[at + 3]) << 24)
  );
}

const clampByte = (value = 0) => Math.floor(Math.min(255, Math.max(0, value)));
