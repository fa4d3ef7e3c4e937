import { pixelWords } from '../decoded-image.ts';
import type { IndexedImage } from './quantize-indexed.ts';

// Indexed data begins with its palette. Where two indices share a byte, the left one has the
// higher half, and each row begins with a new byte.

export function packIndexedImage(
  width: number,
  { palette, indices }: IndexedImage,
  indexBits: 4 | 8,
): Uint8Array {
  const height = indices.length / width;
  const rowSize = Math.ceil((width * indexBits) / 8);
  const data = new Uint8Array(palette.length + rowSize * height);
  data.set(palette);
  if (indexBits === 8) data.set(indices, palette.length);
  for (let y = 0; y < height && indexBits === 4; y++) {
    for (let x = 0; x < width; x++) {
      const index = indices[y * width + x]!;
      data[palette.length + y * rowSize + (x >> 1)]! |= x % 2 === 0 ? index << 4 : index;
    }
  }
  return data;
}

/** The pixels of an indexed image, one word each. */
export function unpackIndexedImage(data: Uint8Array, width: number, indexBits: 4 | 8): Uint32Array {
  const paletteSize = 4 * 2 ** indexBits;
  const palette = pixelWords(data.subarray(0, paletteSize));
  const rows = data.subarray(paletteSize);
  const rowSize = Math.ceil((width * indexBits) / 8);
  const height = rows.length / rowSize;
  const words = new Uint32Array(width * height);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const byte = rows[y * rowSize + ((x * indexBits) >> 3)]!;
      const index = indexBits === 8 ? byte : x % 2 === 0 ? byte >> 4 : byte & 0x0f;
      words[y * width + x] = palette[index]!;
    }
  }
  return words;
}
