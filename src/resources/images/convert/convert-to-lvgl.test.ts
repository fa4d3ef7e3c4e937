import { expect, test } from 'vitest';
import {
  defaultImageSettings,
  type DitherAlgorithm,
  type ImageSettings,
} from '../../../model/resources/image-settings.ts';
import { type DecodedImage, imageOfWords } from '../decoded-image.ts';
import { convertToLvglColorData, expandLvglColorData } from './convert-to-lvgl.ts';

const convert = (image: DecodedImage, settings: Partial<ImageSettings>, colorDepth = 32) =>
  convertToLvglColorData(image, { ...defaultImageSettings, ...settings }, colorDepth);

const hex = (bytes: Uint8Array) => Buffer.from(bytes).toString('hex');

/** A reddish pixel, a yellow one that can't be seen, and the first one again. */
const three = imageOfWords(3, 1, Uint32Array.of(0xffc86432, 0x00ffff00, 0xffc86432));

test.each<[number, ImageSettings['colorFormat'], string]>([
  [32, 'TRUE_COLOR', '3264c8ff 00ffffff 3264c8ff'],
  [32, 'TRUE_COLOR_ALPHA', '3264c8ff 00ffff00 3264c8ff'],
  [16, 'TRUE_COLOR', ''],
  [16, 'TRUE_COLOR_ALPHA', ''],
  [8, 'TRUE_COLOR', ''],
  [8, 'TRUE_COLOR_ALPHA', ''],
  [1, 'TRUE_COLOR', ''],
  [1, 'TRUE_COLOR_ALPHA', ''],
])('at colour depth %i the pixels of %s are %s', (colorDepth, colorFormat, pixels) => {
  const { data, lvglColorFormat } = convert(three, { colorFormat }, colorDepth);
  expect(hex(data)).toBe(pixels.replaceAll(' ', ''));
  expect(lvglColorFormat).toBe(`LV_IMG_CF_${colorFormat}`);
});

test.each<[Partial<ImageSettings>, string, string]>([
  [{ colorFormat: 'INDEXED_8BIT' }, '', ''],
  [{ colorFormat: 'INDEXED_8BIT_ALPHA' }, '', ''],
  [{ colorFormat: 'INDEXED_8BIT_ALPHA', compression: 'L4' }, '', ''],
])('with %o', (settings, palette, indices) => {
  const data = hex(convert(three, settings).data);
  const size = settings.compression === 'L4' ? 128 : 2048;
  console.log(data.slice(0, 24), data.slice(size));
  expect(data).toBe(palette.padEnd(size, '0') + indices);
});

/** 24 greys from black on, of which 16 can stay. */
const ramp = imageOfWords(6, 4, Uint32Array.from({ length: 24 }, (_, i) => 0xff000000 + i * 0x0b0b0b));

test.each<[DitherAlgorithm, string[], string[]]>([
  ['NONE', [], []],
  ['ORDERED', [], []],
  ['FLOYD_STEINBERG', [], []],
  ['JARVIS_JUDICE_NINKE', [], []],
  ['STUCKI', [], []],
])('%s', (ditherAlgorithm, indices, greens) => {
  const indexed = convert(ramp, { colorFormat: 'INDEXED_8BIT', compression: 'L4', ditherAlgorithm });
  const rows = hex(indexed.data.subarray(64)).match(/.{6}/g);
  const rgb565 = convert(ramp, { colorFormat: 'TRUE_COLOR', ditherAlgorithm }, 16);
  console.log(ditherAlgorithm, rows, hex(rgb565.data).match(/.{24}/g));
});
