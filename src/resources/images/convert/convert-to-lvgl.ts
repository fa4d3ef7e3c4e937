/*
 * Converts decoded images to the pixel data of LVGL 8 and back. The settings are first resolved to
 * a plan, by which the colours are fitted: indexed images are reduced to a palette and packed at
 * once, true colours are dithered if needed and packed afterwards. Expanding the result gives the
 * image with the losses it will have on the product, so a preview can be made from the same data.
 */
import type { DitherAlgorithm, ImageSettings } from '../../../model/resources/image-settings.ts';
import { type DecodedImage, imageOfWords } from '../decoded-image.ts';
import { ditherPixels } from './dither.ts';
import { packIndexedImage, unpackIndexedImage } from './indexed-image.ts';
import { quantizeIndexed } from './quantize-indexed.ts';
import { expand5to8, expand6to8, packTrueColor, unpackTrueColor } from './true-color.ts';

/** An image as LVGL 8 draws it. */
export interface LvglColorData {
  readonly width: number;
  readonly height: number;
  /**
   * Decides the layout of true colours only. Indexed data is unpacked without it.
   */
  readonly colorDepth: number;
  readonly lvglColorFormat: LvglColorFormat;
  /** Indexed formats begin with their palette. */
  readonly data: Uint8Array;
}

export type LvglColorFormat =
  | 'LV_IMG_CF_TRUE_COLOR'
  | 'LV_IMG_CF_TRUE_COLOR_ALPHA'
  | 'LV_IMG_CF_INDEXED_4BIT'
  | 'LV_IMG_CF_INDEXED_8BIT';

/**
 * What the two settings mean together, since the compression also decides how wide an index is.
 */
export interface ImagePackingPlan {
  /** Absent for true colours. */
  readonly indexBits?: 4 | 8;
  readonly includeAlpha: boolean;
  /**
   * `convertToLvglColorData` doesn't act on it: its data is uncompressed under RLE too.
   */
  readonly useRle: boolean;
}

export function resolveImagePackingPlan(
  colorFormat: ImageSettings['colorFormat'],
  compression: ImageSettings['compression'],
): ImagePackingPlan {
  // L4 matters for indexed formats only: `INDEXED_8BIT` with L4 gets 4 bits despite its name,
  // while `TRUE_COLOR` with L4 stays a plain true colour.
  const isIndexed = colorFormat.startsWith('INDEXED');
  return {
    indexBits: isIndexed ? (compression === 'L4' ? 4 : 8) : undefined,
    includeAlpha: colorFormat.endsWith('ALPHA'),
    useRle: compression === 'RLE',
  };
}

export type ColorSettings = Pick<
  ImageSettings,
  'colorFormat' | 'compression' | 'ditherAlgorithm' | 'alphaDither'
>;

export function convertToLvglColorData(
  image: DecodedImage,
  settings: ColorSettings,
  colorDepth: number,
): LvglColorData {
  const { width, height } = image;
  const fitted = fitColors(image, settings, colorDepth);
  // Only the indexed form has this key, so its presence tells the two apart. Its alpha is already
  // in the palette, and the format's name needs just the bits.
  if ('indexBits' in fitted) {
    const lvglColorFormat = `LV_IMG_CF_INDEXED_${fitted.indexBits}BIT` as const;
    return { width, height, colorDepth, lvglColorFormat, data: fitted.data };
  }
  const { includeAlpha } = fitted;
  return {
    width,
    height,
    colorDepth,
    lvglColorFormat: includeAlpha ? 'LV_IMG_CF_TRUE_COLOR_ALPHA' : 'LV_IMG_CF_TRUE_COLOR',
    data: packTrueColor(fitted.image, colorDepth, includeAlpha),
  };
}

/**
 * Indexed data is final. True colours remain an image, since their bytes still depend on the
 * colour depth and on whether alpha is written.
 */
type FittedColors =
  | { readonly indexBits: 4 | 8; readonly data: Uint8Array }
  | { readonly image: DecodedImage; readonly includeAlpha: boolean };

/** The colours that the product can show: indexed ones packed, true ones still to be packed. */
export function fitColors(
  image: DecodedImage,
  { colorFormat, compression, ditherAlgorithm: dither, alphaDither }: ColorSettings,
  colorDepth: number,
): FittedColors {
  const { indexBits, includeAlpha } = resolveImagePackingPlan(colorFormat, compression);
  if (!indexBits) {
    // Only 16-bit colours are dithered. At any other depth the image goes on unchanged, whatever
    // algorithm is set.
    return { image: colorDepth === 16 ? ditherRgb565(image, dither) : image, includeAlpha };
  }
  // 16 colours for 4 bits, 256 for 8, so that every index fits.
  const maxColors = 2 ** indexBits;
  const indexed = quantizeIndexed(image, { maxColors, includeAlpha, dither, alphaDither });
  return { indexBits, data: packIndexedImage(image.width, indexed, indexBits) };
}

/** The image as the product shows it, with the colours that it got. */
export function expandLvglColorData(colorData: LvglColorData): DecodedImage {
  const { width, height, colorDepth, lvglColorFormat, data } = colorData;
  // Functions rather than results, so that only the reader for the actual format runs over the
  // data.
  const words = {
    LV_IMG_CF_INDEXED_4BIT: () => unpackIndexedImage(data, width, 4),
    LV_IMG_CF_INDEXED_8BIT: () => unpackIndexedImage(data, width, 8),
    LV_IMG_CF_TRUE_COLOR: () => unpackTrueColor(data, colorDepth, false),
    LV_IMG_CF_TRUE_COLOR_ALPHA: () => unpackTrueColor(data, colorDepth, true),
  }[lvglColorFormat]();
  return imageOfWords(width, height, words);
}

/** Leaves only colours that RGB565 can hold, so that packing the image loses nothing more. */
function ditherRgb565(image: DecodedImage, dither: DitherAlgorithm): DecodedImage {
  // Rounding is skipped too, so the packing alone decides which colours are lost.
  if (dither === 'NONE') return image;
  const { width, height } = image;
  const words = new Uint32Array(width * height);
  ditherPixels(image, dither, [8, 4, 8, 0], (word, index) => {
    // Takes the nearest of the 32 levels and widens it to 8 bits again: 50 gives 6.08, so level 6,
    // which is 49. Green has 64 levels and so its own factor.
    const blue = expand5to8(Math.round(((word & 0xff) * 31) / 255));
    const green = expand6to8(Math.round((((word >>> 8) & 0xff) * 63) / 255));
    const red = expand5to8(Math.round((((word >>> 16) & 0xff) * 31) / 255));
    // Alpha passes through unchanged. The result may be a negative number, as bit operations are
    // signed, but the `Uint32Array` stores it as the right unsigned word.
    const fitted = (word & 0xff000000) | (red << 16) | (green << 8) | blue;
    words[index] = fitted;
    // Error diffusion needs the colour that was really taken, to hand the difference on to the
    // neighbours.
    return fitted;
  });
  return imageOfWords(width, height, words);
}
