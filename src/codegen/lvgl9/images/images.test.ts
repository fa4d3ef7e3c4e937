import { expect, test } from 'vitest';
import { imageAttributeMacro } from '../../../model/macros/resource-macro-names.ts';
import { assignImageNames } from '../../../model/naming/image-names.ts';
import { defaultImageSettings } from '../../../model/resources/image-settings.ts';
import type { ColorSettings } from '../../../resources/images/convert/convert-to-lvgl.ts';
import { imageOfWords } from '../../../resources/images/decoded-image.ts';
import { exportBinImage } from './bin-image.ts';
import { compressImageData, rleCompress } from './compress-image-data.ts';
import { convertPixelsV9, expandPixelsV9 } from './convert-pixels.ts';
import { lvgl9ImageEncoder } from './image-encoder.ts';

const settings: ColorSettings = {
  colorFormat: 'TRUE_COLOR',
  compression: 'NONE',
  ditherAlgorithm: 'NONE',
  alphaDither: false,
};

const image = imageOfWords(3, 3, new Uint32Array(9).fill(0x80ff0000));

test.each([
  [16, 'TRUE_COLOR', 'NONE', 'RGB565', 6, 18],
  [16, 'TRUE_COLOR_ALPHA', 'NONE', 'RGB565A8', 6, 27],
  [24, 'TRUE_COLOR', 'NONE', 'RGB888', 9, 27],
  [24, 'TRUE_COLOR_ALPHA', 'NONE', 'ARGB8888', 12, 36],
  [32, 'TRUE_COLOR', 'NONE', 'XRGB8888', 12, 36],
  [32, 'INDEXED_8BIT_ALPHA', 'NONE', 'I8', 3, 1024 + 9],
  [16, 'INDEXED_8BIT_ALPHA', 'L4', 'I4', 2, 64 + 6],
] as const)(
  'at %i bits %s with compression %s is %s',
  (colorDepth, colorFormat, compression, cf, stride, size) => {
    const options = { settings: { ...settings, colorFormat, compression }, colorDepth };
    const converted = convertPixelsV9(image, options);
    expect(converted).toMatchObject({ cf: `LV_COLOR_FORMAT_${cf}`, stride });
    expect(converted.data).toHaveLength(size);
    const alpha = colorFormat.endsWith('ALPHA') ? 0x80 : 0xff;
    expect([...expandPixelsV9(converted).pixels.subarray(0, 4)]).toEqual([0, 0, 255, alpha]);
  },
);

test('equal pixels are counted, others kept, and a piece of one is filled up', () => {
  const packed = (text: string, blockSize: number) =>
    Buffer.from(rleCompress(Buffer.from(text), blockSize)).toString('latin1');
  expect(packed('abcabcabc', 3)).toBe('\x03abc');
  expect(packed('abcdcdcd', 2)).toBe('\x81ab\x03cd');
  expect(packed('a'.repeat(130), 1)).toBe('\x7fa\x03a');
  expect(packed('abc', 2)).toBe('\x81ab\x81c\0');
});

test('a file and its compressed pixels tell LVGL how to read them', () => {
  const converted = convertPixelsV9(image, { settings, colorDepth: 16 });
  const compressed = compressImageData(converted.data, converted.rleBlockSize);
  expect([...compressed]).toEqual([1, 0, 0, 0, 3, 0, 0, 0, 18, 0, 0, 0, 9, 0, 0xf8]);
  expect([...exportBinImage(converted, true)]).toEqual([
    ...[0x19, 18, 8, 0, 3, 0, 3, 0, 6, 0, 0, 0],
    ...compressed,
  ]);
});

test.each(['icons/logo.png', '图标/背景 1.png'])(
  'the macro that the editor shows for %s is the one that places its pixels',
  async (path) => {
    const name = assignImageNames([path]).get(path) ?? '';
    const request = { name, settings: defaultImageSettings, colorDepth: 16 };
    const { result } = await lvgl9ImageEncoder.encodeImage(image, request);
    expect('content' in result && result.content).toContain(imageAttributeMacro(path, true));
  },
);
