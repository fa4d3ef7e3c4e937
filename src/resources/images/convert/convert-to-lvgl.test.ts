/*
 * Pins down the exact bytes that images become for LVGL 8, and the colours that come back when
 * those bytes are expanded again. Three chosen pixels cover true and indexed formats at each
 * colour depth, and two small grey images show the pattern of each dither algorithm.
 */
import { expect, test } from 'vitest';
import {
  defaultImageSettings,
  type DitherAlgorithm,
  type ImageSettings,
} from '../../../model/resources/image-settings.ts';
import { type DecodedImage, imageOfWords, pixelWords } from '../decoded-image.ts';
import { convertToLvglColorData, expandLvglColorData } from './convert-to-lvgl.ts';

/**
 * Each case names only the settings it is about; the rest are the defaults.
 */
const convert = (image: DecodedImage, settings: Partial<ImageSettings>, colorDepth = 32) =>
  convertToLvglColorData(image, { ...defaultImageSettings, ...settings }, colorDepth);

const hex = (bytes: Uint8Array) => Buffer.from(bytes).toString('hex');
const withoutBlanks = (text: string) => text.replaceAll(' ', '');

/** Orange, a yellow that can't be seen, and nearly black. */
const three = imageOfWords(3, 1, Uint32Array.of(0xffc86432, 0x00ffff00, 0xff101820));

// Bytes are blue, green, red at 32 bits, and low byte first at 16. Orange (200, 100, 50) keeps 25,
// 25 and 6 in RGB565, which is 0xcb26 and is written `26cb`. Without alpha the fourth byte at 32
// bits is ff, so the hidden yellow becomes opaque.
test.each<[number, ImageSettings['colorFormat'], string]>([
  [32, 'TRUE_COLOR', '3264c8ff 00ffffff 201810ff'],
  [32, 'TRUE_COLOR_ALPHA', '3264c8ff 00ffff00 201810ff'],
  [16, 'TRUE_COLOR', '26cb e0ff c410'],
  [16, 'TRUE_COLOR_ALPHA', '26cbff e0ff00 c410ff'],
  [8, 'TRUE_COLOR', 'cc fc 00'],
  [8, 'TRUE_COLOR_ALPHA', 'ccff fc00 00ff'],
  [1, 'TRUE_COLOR', '01 01 00'],
  [1, 'TRUE_COLOR_ALPHA', '01ff 0100 00ff'],
])('at colour depth %i %s is written as %s', (colorDepth, colorFormat, pixels) => {
  const { data, lvglColorFormat } = convert(three, { colorFormat }, colorDepth);
  expect(hex(data)).toBe(withoutBlanks(pixels));
  expect(lvglColorFormat).toBe(`LV_IMG_CF_${colorFormat}`);
});

// Palette entries are four bytes each, and the indices follow. L4 puts the first pixel in the high
// bits: 1, 0, 2 become `10 20`, with the last half unused. RLE leaves the indices as they are at
// this stage.
test.each<[ImageSettings['colorFormat'], ImageSettings['compression'], string, string]>([
  ['INDEXED_8BIT', 'NONE', '201810ff 3264c8ff 00ffffff', '01 02 00'],
  ['INDEXED_8BIT_ALPHA', 'RLE', '00ffff00 3264c8ff 201810ff', '01 00 02'],
  ['INDEXED_8BIT_ALPHA', 'L4', '00ffff00 3264c8ff 201810ff', '10 20'],
])('%s with compression %s has a palette', (colorFormat, compression, palette, indices) => {
  const { data, lvglColorFormat } = convert(three, { colorFormat, compression });
  const indexBits = compression === 'L4' ? 4 : 8;
  // The palette always has its full size, with zeros behind the colours in use: 16 entries make
  // 128 hex digits, 256 make 2048.
  const wholePalette = withoutBlanks(palette).padEnd(2 ** indexBits * 8, '0');
  expect(hex(data)).toBe(wholePalette + withoutBlanks(indices));
  expect(lvglColorFormat).toBe(`LV_IMG_CF_INDEXED_${indexBits}BIT`);
});

/**
 * An opaque image of 8 by 4. The factor copies the grey value into red, green and blue.
 */
const greys = (greyAt: (index: number) => number) =>
  imageOfWords(
    8,
    4,
    Uint32Array.from({ length: 32 }, (_, i) => 0xff000000 + greyAt(i) * 0x010101),
  );

/** Between the two darkest greys of 16-bit colours, and more greys than 16 indices can name. */
const darkGrey = greys(() => 3);
/**
 * Squares spread the values unevenly, so the 16 colours must be chosen and neighbouring pixels
 * differ.
 */
const manyGreys = greys((index) => (index * index * 5) % 256);

// Each group of eight is one row of the image. Without dithering the dark grey turns black
// everywhere; the other algorithms light up some pixels, each in its own pattern.
test.each<[DitherAlgorithm, string, string]>([
  ['NONE', '........ ........ ........ ........', '001257af 49e6c5d6 0a51c975 4334579b'],
  ['ORDERED', '........ #.#.#.#. ........ #.#.#.#.', '000247af 48f6d4d6 0a41b975 4333679b'],
  ['FLOYD_STEINBERG', '...#...# .#..#.#. .#.#.#.. .#..#..#', '001257af 48f6c5d6 0a50c976 4234579b'],
  [
    'JARVIS_JUDICE_NINKE',
    '........ .#.#.#.. ..#.#.#. ..#..#..',
    '001257af 49e6c5d6 0950c975 4334579b',
  ],
  ['STUCKI', '........ .#.#.#.# ..#.#.#. .#...#..', '001257af 49e6c5d6 0950c975 4334579b'],
])('%s makes up for lost colours by a pattern', (ditherAlgorithm, brighterBlue, indices) => {
  const { data } = convert(darkGrey, { colorFormat: 'TRUE_COLOR', ditherAlgorithm }, 16);
  // The lowest bit of a pixel's first byte is the lowest bit of blue. A blue of 3 can only become
  // 0 or 8 here, so this bit tells which one was taken.
  const blue = Array.from({ length: 32 }, (_, index) => ((data[index * 2] ?? 0) & 1 ? '#' : '.'));
  expect(blue.join('')).toBe(withoutBlanks(brighterBlue));

  const settings = { colorFormat: 'INDEXED_8BIT', compression: 'L4', ditherAlgorithm } as const;
  // Skips the palette of 16 entries of four bytes. The 32 indices behind it fill 16 bytes, one hex
  // digit each.
  expect(hex(convert(manyGreys, settings).data.subarray(64))).toBe(withoutBlanks(indices));
});

// Values are alpha, red, green, blue. The loss of the colour depth must show: at 16 bits a red of
// 200 is kept as 25 of 31 and comes back as 206 (0xce). Formats without alpha bring the hidden
// yellow back opaque.
test.each<[number, Partial<ImageSettings>, number[]]>([
  [32, { colorFormat: 'TRUE_COLOR' }, [0xffc86432, 0xffffff00, 0xff101820]],
  [16, { colorFormat: 'TRUE_COLOR_ALPHA' }, [0xffce6531, 0x00ffff00, 0xff101821]],
  [8, { colorFormat: 'TRUE_COLOR_ALPHA' }, [0xffdb6d00, 0x00ffff00, 0xff000000]],
  [1, { colorFormat: 'TRUE_COLOR' }, [0xffffffff, 0xffffffff, 0xff000000]],
  [32, { colorFormat: 'INDEXED_8BIT_ALPHA' }, [0xffc86432, 0x00ffff00, 0xff101820]],
  [32, { colorFormat: 'INDEXED_8BIT', compression: 'L4' }, [0xffc86432, 0xffffff00, 0xff101820]],
])(
  'at colour depth %i an image file of %o has the colours of the product',
  (depth, settings, words) => {
    const shown = expandLvglColorData(convert(three, settings, depth));
    expect([...pixelWords(shown.pixels)]).toEqual(words);
  },
);
