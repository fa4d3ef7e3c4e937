/*
 * Encodes two tiny pictures and checks BMP files byte by byte, and PNG and JPEG files by decoding
 * them again with sharp.
 */
import sharp from 'sharp';
import { expect, test } from 'vitest';
import { type DecodedImage, imageOfWords } from '../decoded-image.ts';
import { encodeImageFile } from './encode-image-file.ts';

/**
 * From the highest byte a word is alpha, red, green, blue, so 0xffc86432 lies in memory as 32 64
 * c8 ff.
 */
const opaque = imageOfWords(1, 2, Uint32Array.of(0xffc86432, 0xff101820));
const translucent = imageOfWords(1, 1, Uint32Array.of(0x80ff0000));

/**
 * The last 16 bytes of the header, which the encoder leaves at zero.
 */
const zeros = '00'.repeat(16);

// The lower pixel comes first in each file. In 16 bits, 0x101820 keeps red 2, green 6 and blue 4,
// which makes 0x10c4, stored as c4 10.
test.each<[string, DecodedImage, number | undefined, string]>([
  [
    '24 bits a pixel',
    opaque,
    32,
    `424d 3e000000 00000000 36000000 28000000 01000000 02000000 0100 1800 00000000 08000000 ${zeros}
    201810 00 3264c8 00`,
  ],
  [
    'the 16 bits of the display',
    opaque,
    16,
    `424d 4a000000 00000000 42000000 28000000 01000000 02000000 0100 1000 03000000 08000000 ${zeros}
    00f80000 e0070000 1f000000 c410 0000 26cb 0000`,
  ],
  [
    '32 bits for its alpha',
    translucent,
    16,
    `424d 3a000000 00000000 36000000 28000000 01000000 01000000 0100 2000 00000000 04000000 ${zeros}
    0000ff80`,
  ],
])('a BMP file has %s', async (_name, image, colorDepth, bytes) => {
  const file = await encodeImageFile(image, 'bmp', colorDepth);
  expect(Buffer.from(file).toString('hex')).toBe(bytes.replace(/\s/g, ''));
});

test('a PNG file has the colours and the alpha of the picture', async () => {
  const file = await encodeImageFile(opaque, 'png');
  const { data, info } = await sharp(file).raw().toBuffer({ resolveWithObject: true });
  expect(info).toMatchObject({ width: 1, height: 2, channels: 4 });
  expect([...data]).toEqual([0xc8, 0x64, 0x32, 255, 0x10, 0x18, 0x20, 255]);
});

test('a JPEG file shows what lies behind the picture as white', async () => {
  const image = await encodeImageFile(translucent, 'jpg');
  const pixel = await sharp(image).raw().toBuffer();
  // At alpha 128, green and blue of 0 let 127 of the white through. The -1 allows a difference of
  // less than 5 for JPEG loss.
  expect([...pixel]).toEqual([255, 127, 127].map((value) => expect.closeTo(value, -1)));
});
