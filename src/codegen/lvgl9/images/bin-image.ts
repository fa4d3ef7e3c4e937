import { compressImageData } from './compress-image-data.ts';
import type { ColorFormat, LvglImageV9 } from './convert-pixels.ts';

const binColorFormatCodes: Readonly<Record<ColorFormat, number>> = {
  LV_COLOR_FORMAT_I4: 9,
  LV_COLOR_FORMAT_I8: 10,
  LV_COLOR_FORMAT_RGB888: 15,
  LV_COLOR_FORMAT_ARGB8888: 16,
  LV_COLOR_FORMAT_XRGB8888: 17,
  LV_COLOR_FORMAT_RGB565: 18,
  LV_COLOR_FORMAT_RGB565A8: 20,
};

const magic = 0x19;
const compressedFlag = 0x08;
const headerSize = 12;

/** LVGL has 16 bits for the bytes of a row, of which a pixel may need four. */
export const maxImageSide = Math.floor(0xffff / 4);

/** A file that LVGL 9 reads while the product runs. */
export function exportBinImage(image: LvglImageV9, isCompressed: boolean): Uint8Array {
  const { width, height, cf, stride, data, rleBlockSize } = image;
  const header = Buffer.alloc(headerSize);
  header.writeUInt8(magic, 0);
  header.writeUInt8(binColorFormatCodes[cf], 1);
  header.writeUInt16LE(isCompressed ? compressedFlag : 0, 2);
  header.writeUInt16LE(width, 4);
  header.writeUInt16LE(height, 6);
  header.writeUInt16LE(stride, 8);
  return Buffer.concat([header, isCompressed ? compressImageData(data, rleBlockSize) : data]);
}
