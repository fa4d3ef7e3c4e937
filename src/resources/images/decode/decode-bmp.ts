/*
 * Reads the header of a BMP, picks a reader for its pixel size and copies the rows into words from
 * the top down. The sizes are checked against the length of the file before any pixel is read,
 * because a DataView throws when it reads beyond its end.
 */
import { type DecodedImage, imageOfWords, mapWords, maxPixels, opaque } from '../decoded-image.ts';

const fileHeaderSize = 14;
const plain = 0;
const withBitMasks = 3;

/** Files with 8, 24 or 32 bits a pixel and without compression; nothing for any other. */
export function decodeBmp(bytes: Uint8Array): DecodedImage | undefined {
  // The fixed fields below all lie within these 54 bytes, as does the one that pixelReader reads
  // before the other checks.
  if (bytes.length < fileHeaderSize + 40 || bytes[0] !== 0x42 || bytes[1] !== 0x4d) {
    return undefined;
  }
  const file = new DataView(bytes.buffer, bytes.byteOffset, bytes.length);
  const dataStart = file.getUint32(10, true);
  const width = file.getInt32(18, true);
  const storedHeight = file.getInt32(22, true);
  const height = Math.abs(storedHeight);
  const bits = file.getUint16(28, true);
  const compression = file.getUint32(30, true);
  // Rows are padded to four bytes: three pixels of 24 bits take 9 bytes and fill 12.
  const stride = Math.floor((bits * width + 31) / 32) * 4;
  const readPixel = pixelReader(file, bits, dataStart);
  if (
    !readPixel ||
    ![plain, withBitMasks].includes(compression) ||
    width <= 0 ||
    height === 0 ||
    width * height > maxPixels ||
    dataStart + stride * height > bytes.length
  ) {
    return undefined;
  }

  const words = new Uint32Array(width * height);
  for (let y = 0; y < height; y++) {
    // Rows are stored from the bottom, unless the height is negative.
    const rowStart = dataStart + stride * (storedHeight < 0 ? y : height - 1 - y);
    for (let x = 0; x < width; x++) {
      const word = readPixel(rowStart + (x * bits) / 8);
      // An index beyond the palette makes the whole file unreadable.
      if (word === undefined) return undefined;
      words[y * width + x] = word;
    }
  }
  // Many programs leave the fourth byte empty.
  const isOpaque = bits === 32 && words.every((word) => word >>> 24 === 0);
  return imageOfWords(width, height, isOpaque ? mapWords(words, (word) => word | opaque) : words);
}

function pixelReader(
  file: DataView,
  bits: number,
  dataStart: number,
): ((offset: number) => number | undefined) | undefined {
  const readColor = (offset: number) =>
    file.getUint16(offset, true) | (file.getUint8(offset + 2) << 16) | opaque;
  if (bits === 24) return readColor;
  if (bits === 32) return (offset) => file.getUint32(offset, true);
  if (bits !== 8) return undefined;

  const paletteStart = fileHeaderSize + file.getUint32(14, true);
  // The palette ends where the pixels begin. With 64 bytes, index 15 is the last one that fits.
  const paletteSize = dataStart - paletteStart;
  if (paletteSize < 4) return undefined;
  return (offset) => {
    const entry = file.getUint8(offset) * 4;
    return entry + 3 <= paletteSize ? readColor(paletteStart + entry) : undefined;
  };
}
