import type { LvglColorData } from '../convert/convert-to-lvgl.ts';
import { hexByteLines } from './hex-byte-lines.ts';
import { emptyByDefault, imageDescriptor } from './image-c-source.ts';

// A C file of any number of images: its head, then a block for each of them.

export const mergedImageCHead = (fileHeader: string): string => `${fileHeader}

#include "lvgl.h"

${emptyByDefault('LV_ATTRIBUTE_MEM_ALIGN')}
`;

export function mergedImageCBlock(symbol: string, image: LvglColorData): string {
  const attribute = `LV_ATTRIBUTE_IMG_${symbol.toUpperCase()}`;
  const map = `${symbol}_map`;
  return `
${emptyByDefault(attribute)}

const LV_ATTRIBUTE_MEM_ALIGN LV_ATTRIBUTE_LARGE_CONST ${attribute} uint8_t ${map}[] = {
${hexByteLines(image.data)}
};

${imageDescriptor(symbol, { ...image, cf: image.lvglColorFormat }, map)}
`;
}
