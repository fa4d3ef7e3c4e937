import type { FileMaker } from '../../core/lvgl-target.ts';
import { textFile } from '../../core/templates/generated-files.ts';
import decoderC from './kz54_rle_decoder.c.hbs?raw';
import decoderH from './kz54_rle_decoder.h.hbs?raw';

/** LVGL 8 can't unpack images itself. */
export const rleDecoderFiles: FileMaker = ({ images }) =>
  images.usedCompression
    ? [
        textFile('generated/image/kz54_rle_decoder.h', decoderH),
        textFile('generated/image/kz54_rle_decoder.c', decoderC),
      ]
    : [];
