import { type DecodedImage, mapWords, opaque, pixelWords } from '../decoded-image.ts';

// LVGL 8 keeps a pixel in as many bytes as the colour depth of the display needs, with its alpha
// behind them. At 32 bits alpha is one of the four.

/** How LVGL 8 writes a colour. */
interface ColorCode {
  readonly size: number;
  encode(word: number): number;
  decode(color: number): number;
}

const monochrome: ColorCode = {
  size: 1,
  encode: (word) => (word & 0x808080 ? 1 : 0),
  decode: (color) => (color ? 0xffffff : 0),
};

const rgb332: ColorCode = {
  size: 1,
  encode: (word) => ((word >>> 16) & 0xe0) | ((word >>> 11) & 0x1c) | ((word >>> 6) & 0x03),
  decode: (color) =>
    (Math.round((color >>> 5) * (255 / 7)) << 16) |
    (Math.round(((color >>> 2) & 0x07) * (255 / 7)) << 8) |
    ((color & 0x03) * 85),
};

export const rgb565: ColorCode = {
  size: 2,
  encode: (word) => ((word >>> 8) & 0xf800) | ((word >>> 5) & 0x07e0) | ((word >>> 3) & 0x1f),
  decode: (color) =>
    (expand5to8(color >>> 11) << 16) |
    (expand6to8((color >>> 5) & 0x3f) << 8) |
    expand5to8(color & 0x1f),
};

// The highest bits are repeated, so that the largest value becomes 255.
export const expand5to8 = (value: number): number => (value << 3) | (value >> 2);
export const expand6to8 = (value: number): number => (value << 2) | (value >> 4);

const colorCodes: Readonly<Record<number, ColorCode>> = { 1: monochrome, 8: rgb332, 16: rgb565 };

export function packTrueColor(
  { pixels }: DecodedImage,
  colorDepth: number,
  includeAlpha: boolean,
): Uint8Array {
  const words = pixelWords(pixels);
  const code = colorCodes[colorDepth];
  if (!code) {
    const filled = includeAlpha ? 0 : opaque;
    return new Uint8Array(mapWords(words, (word) => word | filled).buffer);
  }
  const pixelSize = code.size + (includeAlpha ? 1 : 0);
  const data = new Uint8Array(words.length * pixelSize);
  let at = 0;
  for (const word of words) {
    const color = code.encode(word);
    data[at] = color;
    if (code.size === 2) data[at + 1] = color >>> 8;
    if (includeAlpha) data[at + code.size] = word >>> 24;
    at += pixelSize;
  }
  return data;
}

/** The pixels of an image in true colour, one word each. What was lost in packing stays lost. */
export function unpackTrueColor(
  data: Uint8Array,
  colorDepth: number,
  includeAlpha: boolean,
): Uint32Array {
  const code = colorCodes[colorDepth];
  if (!code) return pixelWords(data);
  const pixelSize = code.size + (includeAlpha ? 1 : 0);
  const words = new Uint32Array(data.length / pixelSize);
  for (let index = 0; index < words.length; index++) {
    const at = index * pixelSize;
    const color = code.size === 2 ? data[at]! | (data[at + 1]! << 8) : data[at]!;
    words[index] = code.decode(color) | (includeAlpha ? data[at + code.size]! << 24 : opaque);
  }
  return words;
}
