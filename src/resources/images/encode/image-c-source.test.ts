/*
 * Compares the generated C source with its full text, since firmware compiles it as it stands,
 * once with plain and once with compressed pixels. The last test checks the packed header of the
 * binary format. All three use the same small image.
 */
import { expect, test } from 'vitest';
import type { LvglColorData } from '../convert/convert-to-lvgl.ts';
import { buildCompressedImageCSource, buildImageCSource } from './image-c-source.ts';
import { withLvglBinHeader } from './lvgl-bin.ts';

/**
 * Seven pixels of two bytes make 14 bytes, just enough to spill over a line of twelve.
 */
const image: LvglColorData = {
  width: 7,
  height: 1,
  colorDepth: 16,
  lvglColorFormat: 'LV_IMG_CF_TRUE_COLOR',
  data: new Uint8Array(14).fill(0xab),
};
const buildFileHeader = (name: string) => `/* ${name} */`;

test('the C file of an image holds its pixels, twelve a line', () => {
  // The folder, the capital and the extension of the path don't reach the names.
  expect(buildImageCSource('icons/Logo.png', image, { buildFileHeader })).toEqual({
    imageName: 'img_logo',
    cFileName: 'img_logo.c',
    content: `/* img_logo.c */

#include "lvgl.h"

#ifndef IMAGE_ATTRIBUTE_PNG
#define IMAGE_ATTRIBUTE_PNG
#endif
#ifndef IMAGE_ATTRIBUTE_PNG_EXT
#define IMAGE_ATTRIBUTE_PNG_EXT
#endif

const IMAGE_ATTRIBUTE_PNG IMAGE_ATTRIBUTE_PNG_EXT uint8_t img_logo_map[] = {
    0xab, 0xab, 0xab, 0xab, 0xab, 0xab, 0xab, 0xab, 0xab, 0xab, 0xab, 0xab,
    0xab, 0xab,
};

const lv_img_dsc_t img_logo = {
    .header.always_zero = 0,
    .header.w = 7,
    .header.h = 1,
    .data_size = 14,
    .header.cf = LV_IMG_CF_TRUE_COLOR,
    .data = img_logo_map,
};
`,
  });
});

test('an image at an address is compressed, and the simulator can replace its pixels', () => {
  const virtual = { macro: 'IMG_LOGO_DATA', address: '0x90000000' };
  const options = { buildFileHeader, virtual };
  const { content, virtualPixels } = buildCompressedImageCSource('logo.png', image, options);
  // The 14 equal bytes shrink to seven, and both byteCount and .data_size give this compressed
  // length.
  const hexLines = '    0x00, 0x0e, 0x00, 0x00, 0x00, 0xf3, 0xab,';
  expect(virtualPixels).toEqual({ macro: 'UI_IMG_IMG_LOGO_PIXELS', hexLines, byteCount: 7 });
  expect(content).toContain(`
#include "lvgl.h"
#include "./kz54_rle_decoder.h"
`);
  // Both macros stand behind #ifndef, so a definition made earlier wins. The image's .data goes
  // through the second one and not to the array, which lets a simulator put its own pixels there.
  expect(content.slice(content.indexOf('#ifndef IMG_LOGO_DATA'))).toBe(`#ifndef IMG_LOGO_DATA
#define IMG_LOGO_DATA 0x90000000
#endif

#ifndef UI_IMG_IMG_LOGO_PIXELS
#define UI_IMG_IMG_LOGO_PIXELS ((const uint8_t *)(uint32_t)IMG_LOGO_DATA)
#endif


const IMAGE_ATTRIBUTE_PNG IMAGE_ATTRIBUTE_PNG_EXT uint8_t img_logo_map[] = {
${hexLines}
};

const lv_img_dsc_t img_logo = {
    .header.always_zero = 0,
    .header.w = 7,
    .header.h = 1,
    .data_size = 7,
    .header.cf = LV_IMG_CF_USER_ENCODED_0,
    .data = UI_IMG_IMG_LOGO_PIXELS,
};
`);
});

test('an LVGL 8 file begins with format, width and height', () => {
  // Only width and height are replaced; the data stays at 14 bytes, which doesn't matter to the
  // header.
  const file = withLvglBinHeader({ ...image, width: 100, height: 50 });
  const header = new DataView(file.buffer).getUint32(0, true);
  // The format 4 takes the lowest bits, the width starts at bit 10 and the height at bit 21: 4 +
  // 102,400 + 104,857,600 = 104,960,004.
  expect(header).toBe(4 + 100 * 2 ** 10 + 50 * 2 ** 21);
});
