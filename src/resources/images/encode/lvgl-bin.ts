import type { LvglColorData, LvglColorFormat } from '../convert/convert-to-lvgl.ts';

/** The header has 11 bits for each side. */
export const lvglBinMaxSide = 2047;

const colorFormatCodes: Readonly<Record<LvglColorFormat, number>> = {
  LV_IMG_CF_TRUE_COLOR: 4,
  LV_IMG_CF_TRUE_COLOR_ALPHA: 5,
  LV_IMG_CF_INDEXED_4BIT: 9,
  LV_IMG_CF_INDEXED_8BIT: 10,
};

/** A file that LVGL 8 draws without decoding it. */
export function withLvglBinHeader(image: LvglColorData): Uint8Array {
  const { width, height, lvglColorFormat, data } = image;
  const file = new Uint8Array(4 + data.length);
  const header = colorFormatCodes[lvglColorFormat] | (width << 10) | (height << 21);
  new DataView(file.buffer).setUint32(0, header, true);
  file.set(data, 4);
  return file;
}
