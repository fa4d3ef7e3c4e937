import sharp from 'sharp';
import type { Picture } from './run-simulator.ts';

/** Blurred, so that letters and edges that are smoothed in another way don't count. */
export function softPixels({ pixels, width, height }: Picture): Promise<Buffer> {
  return sharp(pixels, { raw: { width, height, channels: 3 } })
    .blur(1.5)
    .raw()
    .toBuffer();
}

/** By how much a colour channel differs; less isn't seen. */
export const visibleDifference = 32;
