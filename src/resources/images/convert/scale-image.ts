import type { DecodedImage } from '../decoded-image.ts';
import { needsSize } from './arrange-image.ts';

/**
 * Bilinear. Colours count by their alpha, or those of invisible pixels would show at the edges of
 * what is visible.
 */
export function scaleDecodedImage(
  original: DecodedImage,
  width: number,
  height: number,
): DecodedImage {
  if (!needsSize(original, width, height)) return original;
  const image = halvedDownTo(original, width, height);
  const source = image.pixels;
  const columns = Array.from({ length: width }, (_, x) => neighbours(x, width, image.width));
  const pixels = new Uint8Array(width * height * 4);
  let target = 0;
  for (let y = 0; y < height; y++) {
    const row = neighbours(y, height, image.height);
    const top = row.first * image.width;
    const bottom = row.second * image.width;
    for (const { first: left, second: right, weight } of columns) {
      // The four pixels around the place: two above, two below.
      const a = (top + left) * 4;
      const b = (top + right) * 4;
      const c = (bottom + left) * 4;
      const d = (bottom + right) * 4;
      const mix = (atA: number, atB: number, atC: number, atD: number) =>
        between(between(atA, atB, weight), between(atC, atD, weight), row.weight);

      const alphaA = source[a + 3]! / 255;
      const alphaB = source[b + 3]! / 255;
      const alphaC = source[c + 3]! / 255;
      const alphaD = source[d + 3]! / 255;
      const alpha = mix(alphaA, alphaB, alphaC, alphaD);
      for (let channel = 0; channel < 3 && alpha > 0; channel++) {
        const color = mix(
          source[a + channel]! * alphaA,
          source[b + channel]! * alphaB,
          source[c + channel]! * alphaC,
          source[d + channel]! * alphaD,
        );
        pixels[target + channel] = Math.round(Math.min(255, color / alpha));
      }
      pixels[target + 3] = Math.round(alpha * 255);
      target += 4;
    }
  }
  return { width, height, pixels };
}

/** A new pixel mixes only four old ones. Of an image that has many more, most would be lost. */
function halvedDownTo(image: DecodedImage, width: number, height: number): DecodedImage {
  if (image.width >= 2 * width) return halvedDownTo(halve(image, true), width, height);
  if (image.height >= 2 * height) return halvedDownTo(halve(image, false), width, height);
  return image;
}

/** Mixes each two neighbours. With an odd number of them three, of which the middle counts twice. */
function halve(image: DecodedImage, isAcross: boolean): DecodedImage {
  const source = image.pixels;
  const size = isAcross ? image.width : image.height;
  const half = Math.floor(size / 2);
  const odd = size % 2;
  const [width, height] = isAcross ? [half, image.height] : [image.width, half];
  const [dx, dy] = isAcross ? [8, image.width * 4] : [4, image.width * 8];
  const next = isAcross ? 4 : image.width * 4;
  const pixels = new Uint8Array(width * height * 4);
  let target = 0;
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const a = y * dy + x * dx;
      const b = a + next;
      const c = b + odd * next;
      const alphaA = source[a + 3]!;
      const alphaB = source[b + 3]! * (1 + odd);
      const alphaC = source[c + 3]! * odd;
      const alpha = alphaA + alphaB + alphaC;
      for (let channel = 0; channel < 3 && alpha > 0; channel++) {
        const color =
          source[a + channel]! * alphaA +
          source[b + channel]! * alphaB +
          source[c + channel]! * alphaC;
        pixels[target + channel] = Math.round(color / alpha);
      }
      pixels[target + 3] = Math.round(alpha / (2 + 2 * odd));
      target += 4;
    }
  }
  return { width, height, pixels };
}

/** The two rows or columns that a new one lies between, and how near it is to the second. */
function neighbours(place: number, size: number, sourceSize: number) {
  const exact = (place + 0.5) * (sourceSize / size) - 0.5;
  const held = Math.min(sourceSize - 1, Math.max(0, exact));
  const first = Math.floor(held);
  return { first, second: Math.min(first + 1, sourceSize - 1), weight: held - first };
}

const between = (a: number, b: number, weight: number) => a * (1 - weight) + b * weight;
