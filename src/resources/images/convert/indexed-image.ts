import { pixelWords } from '../decoded-image.ts';
import type { IndexedImage } from './quantize-indexed.ts';

// Indexed data begins with its palette. Where two indices share a byte, the left one has the
// higher half, and each row begins with a new byte.

export function packIndexedImage(
  width: number,
  { palette, indices }: IndexedImage,
  indexBits: 4 | 8,
): Uint8Array {
  const rowSize = Math.ceil((width * indexBits) / 8);
  const data = new Uint8Array(palette.length + rowSize * (indices.length / width));
  data.set(palette);
  if (indexBits === 8) {
    data.set(indices, palette.length);
    return data;
  }
  indices.forEach((index, place) => {
    const x = place % width;
    const row = (place - x) / width;
    data[palette.length + row * rowSize + (x >> 1)]! |= x % 2 === 0 ? index << 4 : index;
  });
  return data;
}

/** One word a pixel. */
export function unpackIndexedImage(data: Uint8Array, width: number, indexBits: 4 | 8): Uint32Array {
  const paletteSize = 4 * 2 ** indexBits;
  const palette = pixelWords(data.subarray(0, paletteSize));
  const rows = data.subarray(paletteSize);
  if (indexBits === 8) return Uint32Array.from(rows, (index) => palette[index]!);
  const rowSize = Math.ceil(width / 2);
  return Uint32Array.from({ length: (rows.length / rowSize) * width }, (_, place) => {
    const x = place % width;
    const pair = rows[((place - x) / width) * rowSize + (x >> 1)]!;
    return palette[x % 2 === 0 ? pair >> 4 : pair & 0x0f]!;
  });
}
