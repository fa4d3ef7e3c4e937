import { imageAttributeMacro } from '../../../model/macros/resource-macro-names.ts';
import { toImageSymbolName } from '../../../model/naming/image-names.ts';
import type { VirtualImageMacro } from '../../../model/resources/virtual-image-macro.ts';
import type { LvglColorData, LvglColorFormat } from '../convert/convert-to-lvgl.ts';
import { hexByteLines } from './hex-byte-lines.ts';
import { packRle } from './pack-rle.ts';

/** The C file of one image for LVGL 8. */
export interface ImageCSource {
  /** The image's C symbol. */
  readonly imageName: string;
  readonly cFileName: string;
  readonly content: string;
  /** Only of an image that lies outside the program: what the simulator shows in its place. */
  readonly virtualPixels?: VirtualPixels;
}

export interface VirtualPixels {
  /** Stands for the pixels in the C file. */
  readonly macro: string;
  readonly hexLines: string;
  readonly byteCount: number;
}

export interface ImageCSourceOptions {
  /** The comment that begins a generated file. */
  readonly buildFileHeader: (fileName: string) => string;
  /** For an image that lies outside the program. */
  readonly virtual?: VirtualImageMacro;
}

export function buildImageCSource(
  name: string,
  image: LvglColorData,
  options: ImageCSourceOptions,
): ImageCSource {
  return renderImageCFile(name, { ...image, cf: image.lvglColorFormat }, ['lvgl.h'], options);
}

/** Images that only the decoder can read that is generated with them have this colour format. */
const KZ54_RLE_IMG_CF = 'LV_IMG_CF_USER_ENCODED_0';

/** Tells the decoder what the data is once it is unpacked. */
const KZ54_RLE_CF_TAGS: Readonly<Record<LvglColorFormat, number>> = {
  LV_IMG_CF_TRUE_COLOR: 0,
  LV_IMG_CF_TRUE_COLOR_ALPHA: 1,
  LV_IMG_CF_INDEXED_4BIT: 2,
  LV_IMG_CF_INDEXED_8BIT: 3,
};

export function buildCompressedImageCSource(
  name: string,
  image: LvglColorData,
  options: ImageCSourceOptions,
): ImageCSource {
  const head = Buffer.alloc(5);
  head.writeUInt8(KZ54_RLE_CF_TAGS[image.lvglColorFormat], 0);
  head.writeUInt32LE(image.data.length, 1);
  const data = Buffer.concat([head, packRle(image.data)]);
  const includes = ['lvgl.h', './kz54_rle_decoder.h'];
  return renderImageCFile(name, { ...image, cf: KZ54_RLE_IMG_CF, data }, includes, options);
}

interface ImageArray {
  readonly width: number;
  readonly height: number;
  readonly cf: string;
  readonly data: Uint8Array;
}

function renderImageCFile(
  name: string,
  image: ImageArray,
  includes: readonly string[],
  { buildFileHeader, virtual }: ImageCSourceOptions,
): ImageCSource {
  const imageName = toImageSymbolName(name);
  const cFileName = `${imageName}.c`;
  const map = `${imageName}_map`;
  const hexLines = hexByteLines(image.data);
  const macro = `UI_IMG_${imageName.toUpperCase()}_PIXELS`;
  // A firmware places all images of one file type together.
  const outerAttribute = imageAttributeMacro(name, false);
  const attribute = outerAttribute.replace(/_EXT$/, '');

  const content = `${buildFileHeader(cFileName)}

${includes.map((file) => `#include "${file}"`).join('\n')}

${[attribute, outerAttribute].map(emptyByDefault).join('\n')}

${virtual ? pixelsAtAddress(macro, virtual) : ''}const ${attribute} ${outerAttribute} uint8_t ${map}[] = {
${hexLines}
};

${imageDescriptor(imageName, image, virtual ? macro : map)}
`;
  const virtualPixels = virtual && { macro, hexLines, byteCount: image.data.length };
  return { imageName, cFileName, content, virtualPixels };
}

export const emptyByDefault = (macro: string): string => `#ifndef ${macro}
#define ${macro}
#endif`;

/** The simulator defines the first macro as an array of its own, a firmware the address. */
const pixelsAtAddress = (pixels: string, { macro, address }: VirtualImageMacro) => `#ifndef ${macro}
#define ${macro} ${address}
#endif

#ifndef ${pixels}
#define ${pixels} ((const uint8_t *)(uint32_t)${macro})
#endif


`;

export const imageDescriptor = (
  symbol: string,
  { width, height, cf, data }: ImageArray,
  pixels: string,
): string => `const lv_img_dsc_t ${symbol} = {
    .header.always_zero = 0,
    .header.w = ${width},
    .header.h = ${height},
    .data_size = ${data.length},
    .header.cf = ${cf},
    .data = ${pixels},
};`;
