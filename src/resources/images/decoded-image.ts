/** A picture in memory. It is never changed once it is made. */
export interface DecodedImage {
  readonly width: number;
  readonly height: number;
  /** Blue, green, red, alpha (not premultiplied); rows from the top. */
  readonly pixels: Uint8Array;
}

/** A file of a few bytes can claim any size. Larger pictures are refused before they are decoded. */
export const maxPixels = 2 ** 26;

// All machines that the tool runs on are little-endian: blue is the lowest byte of a word.
export const opaque = 0xff000000;

/** The pixels as one number each, to read only. */
export function pixelWords(pixels: Uint8Array): Uint32Array {
  const aligned = pixels.byteOffset % 4 === 0 ? pixels : pixels.slice();
  return new Uint32Array(aligned.buffer, aligned.byteOffset, aligned.length / 4);
}

export function imageOfWords(width: number, height: number, words: Uint32Array): DecodedImage {
  return { width, height, pixels: new Uint8Array(words.buffer) };
}

/** Blue, green, red, alpha become red, green, blue, alpha, and back. */
export function swapRedBlue(pixels: Uint8Array): Uint8Array {
  const swapped = mapWords(
    pixelWords(pixels),
    (word) => (word & 0xff00ff00) | ((word & 0xff) << 16) | ((word >>> 16) & 0xff),
  );
  return new Uint8Array(swapped.buffer);
}

/**
 * Changes each pixel. A loop, since there are millions: the array's own `map` and `forEach` take
 * ten times as long.
 */
export function mapWords(words: Uint32Array, change: (word: number) => number): Uint32Array {
  const changed = new Uint32Array(words.length);
  for (let index = 0; index < words.length; index++) changed[index] = change(words[index]!);
  return changed;
}

export function hasTransparency({ pixels }: DecodedImage): boolean {
  for (const word of pixelWords(pixels)) if (word >>> 24 < 255) return true;
  return false;
}

/** Whether an image is more than LVGL can draw, or than there is memory for. */
export function isTooLarge(
  { width, height }: Pick<DecodedImage, 'width' | 'height'>,
  maxSide: number,
): boolean {
  return Math.max(width, height) > maxSide || width * height > maxPixels;
}
