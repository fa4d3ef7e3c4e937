/*
 * Builds the whole BMP file in one buffer: header, bit masks for 16-bit pixels, then the rows. The
 * bytes a pixel takes are settled first, and every size and offset follows from them.
 */
import { rgb565 } from '../convert/true-color.ts';
import { type DecodedImage, hasTransparency, pixelWords } from '../decoded-image.ts';

const headerSize = 54;
const rgb565Masks = [0xf800, 0x07e0, 0x001f];
const withBitMasks = 3;

/**
 * Writes a BMP file, without alpha when the picture needs none, and then in the colours of a 16-bit
 * display.
 */
export function encodeBmp(image: DecodedImage, colorDepth?: number): Uint8Array {
  const { width, height, pixels } = image;
  // Transparency goes before the colour depth: a translucent picture takes four bytes a pixel even
  // for a 16-bit display.
  const pixelSize = hasTransparency(image) ? 4 : colorDepth === 16 ? 2 : 3;
  const masks = pixelSize === 2 ? rgb565Masks : [];
  const dataStart = headerSize + masks.length * 4;
  // Rows are filled up to four bytes: one pixel of three bytes takes 4. The filling stays zero
  // from the allocation.
  const stride = Math.ceil((width * pixelSize) / 4) * 4;

  const file = Buffer.alloc(dataStart + stride * height);
  file.write('BM', 0, 'latin1');
  file.writeUInt32LE(file.length, 2);
  file.writeUInt32LE(dataStart, 10);
  file.writeUInt32LE(40, 14);
  file.writeInt32LE(width, 18);
  file.writeInt32LE(height, 22);
  file.writeUInt16LE(1, 26);
  file.writeUInt16LE(pixelSize * 8, 28);
  file.writeUInt32LE(masks.length > 0 ? withBitMasks : 0, 30);
  file.writeUInt32LE(stride * height, 34);
  masks.forEach((mask, index) => file.writeUInt32LE(mask, headerSize + index * 4));

  const words = pixelWords(pixels);
  for (let y = 0; y < height; y++) {
    // A positive height means rows from the bottom, so the top row is written last.
    let at = dataStart + (height - 1 - y) * stride;
    for (let x = 0; x < width; x++) {
      const word = words[y * width + x]!;
      const color = pixelSize === 2 ? rgb565.encode(word) : word;
      for (let byte = 0; byte < pixelSize; byte++) file[at++] = color >>> (byte * 8);
    }
  }
  return file;
}
