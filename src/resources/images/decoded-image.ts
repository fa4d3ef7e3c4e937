/** A picture in memory. It is never changed once it is made. */
export interface DecodedImage {
  readonly width: number;
  readonly height: number;
  /** Blue, green, red, alpha (not premultiplied); rows from the top. */
  readonly pixels: Uint8Array;
}

// All machines that the tool runs on are little-endian: blue is the lowest byte of a word.
export const opaque = 0xff000000;

/** One number a pixel, to read only. */
export function pixelWords(pixels: Uint8Array): Uint32Array {
  const aligned = pixels.byteOffset % 4 === 0 ? pixels : pixels.slice();
  return new Uint32Array(aligned.buffer, aligned.byteOffset, aligned.length / 4);
}

export function imageOfWords(width: number, height: number, words: Uint32Array): DecodedImage {
  return { width, height, pixels: new Uint8Array(words.buffer) };
}

/** Blue, green, red, alpha become red, green, blue, alpha, and back. */
export function swapRedBlue(pixels: Uint8Array): Uint8Array {
  const swapped = pixelWords(pixels).map(
    (word) => (word & 0xff00ff00) | ((word & 0xff) << 16) | ((word >>> 16) & 0xff),
  );
  return new Uint8Array(swapped.buffer);
}

export const hasTransparency = ({ pixels }: DecodedImage): boolean =>
  pixelWords(pixels).some((word) => word >>> 24 < 255);
