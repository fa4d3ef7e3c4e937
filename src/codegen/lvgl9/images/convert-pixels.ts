/*
 * Converts decoded pixels of four bytes each into the form that LVGL 9 draws, and back.
 * convertPixelsV9 lets fitColors reduce the colours, then describes either an indexed image or a
 * true colour one, whose format and packer come from trueColorForm. expandPixelsV9 reverses the
 * packing by the format alone, so a change to a packer needs the same change there.
 */
import {
  type ColorSettings,
  fitColors,
} from '../../../resources/images/convert/convert-to-lvgl.ts';
import { unpackIndexedImage } from '../../../resources/images/convert/indexed-image.ts';
import { packTrueColor, unpackTrueColor } from '../../../resources/images/convert/true-color.ts';
import { type DecodedImage, imageOfWords } from '../../../resources/images/decoded-image.ts';

/** An image as LVGL 9 draws it. */
export interface LvglImageV9 {
  readonly width: number;
  readonly height: number;
  readonly cf: ColorFormat;
  /** Bytes of a row of pixels. */
  readonly stride: number;
  /** Indexed formats begin with their palette. */
  readonly data: Uint8Array;
  /** The bytes that LVGL's compression counts as one. */
  readonly rleBlockSize: number;
}

export type ColorFormat =
  | 'LV_COLOR_FORMAT_I4'
  | 'LV_COLOR_FORMAT_I8'
  | 'LV_COLOR_FORMAT_RGB565'
  | 'LV_COLOR_FORMAT_RGB565A8'
  | 'LV_COLOR_FORMAT_RGB888'
  | 'LV_COLOR_FORMAT_ARGB8888'
  | 'LV_COLOR_FORMAT_XRGB8888';

interface ConversionOptions {
  readonly settings: ColorSettings;
  readonly colorDepth: number;
}

export function convertPixelsV9(
  image: DecodedImage,
  { settings, colorDepth }: ConversionOptions,
): LvglImageV9 {
  const { width, height, pixels } = image;
  const size = width * height * 4;
  // Wrong sizes stop here, since the packers index the pixels without checks of their own. An
  // image of 10 x 10 must have 400 bytes.
  if (pixels.length !== size) {
    throw new Error(
      `source pixel size mismatch: expected ${size} bytes, got ${pixels.length} bytes`,
    );
  }
  const fitted = fitColors(image, settings, colorDepth);
  if ('indexBits' in fitted) {
    const { indexBits, data } = fitted;
    // A row ends on a full byte: 5 pixels of 4 bits take ceil(20 / 8) = 3 bytes. The palette in
    // front of the data is not part of the stride.
    const stride = Math.ceil((width * indexBits) / 8);
    // The name is built from indexBits, so only 4 and 8 fit ColorFormat. Compression counts single
    // bytes, as a byte of a 4-bit image holds two pixels.
    return { width, height, cf: `LV_COLOR_FORMAT_I${indexBits}`, stride, data, rleBlockSize: 1 };
  }
  const { cf, pixelSize, pack } = trueColorForm(colorDepth, fitted.includeAlpha);
  // For RGB565A8 this covers the colours alone: 10 pixels give a stride of 20, though their alpha
  // adds 10 bytes elsewhere.
  const stride = width * pixelSize;
  return { width, height, cf, stride, data: pack(fitted.image), rleBlockSize: pixelSize };
}

interface TrueColorForm {
  readonly cf: ColorFormat;
  /** Without an alpha that lies behind all pixels. */
  readonly pixelSize: number;
  readonly pack: (image: DecodedImage) => Uint8Array;
}

/**
 * Picks format, pixel size and packer together, because they must agree. Depth 16 has forms with
 * and without alpha; depths other than 16 and 24 take four bytes a pixel.
 */
function trueColorForm(colorDepth: number, includeAlpha: boolean): TrueColorForm {
  if (colorDepth === 16) {
    const pack = (image: DecodedImage) => packTrueColor(image, 16, false);
    return includeAlpha
      ? {
          cf: 'LV_COLOR_FORMAT_RGB565A8',
          pixelSize: 2,
          pack: (image) => withAlphaPlane(image, pack),
        }
      : { cf: 'LV_COLOR_FORMAT_RGB565', pixelSize: 2, pack };
  }
  // RGB888 has no room for alpha, so depth 24 with alpha goes on to the 32-bit form below.
  if (colorDepth === 24 && !includeAlpha) {
    return { cf: 'LV_COLOR_FORMAT_RGB888', pixelSize: 3, pack: packRgb888 };
  }
  return {
    cf: includeAlpha ? 'LV_COLOR_FORMAT_ARGB8888' : 'LV_COLOR_FORMAT_XRGB8888',
    pixelSize: 4,
    pack: (image) => packTrueColor(image, 32, includeAlpha),
  };
}

/**
 * Puts one alpha byte for each pixel behind the colours. The packer must give two bytes a pixel,
 * as the number of pixels is taken from its length: 2 pixels have 4 bytes of colour and 2 of
 * alpha, together 6.
 */
function withAlphaPlane(
  image: DecodedImage,
  pack: (image: DecodedImage) => Uint8Array,
): Uint8Array {
  const colors = pack(image);
  const data = new Uint8Array((colors.length / 2) * 3);
  data.set(colors);
  for (let index = 0; index < colors.length / 2; index++) {
    // The alpha is the fourth byte of each source pixel, which the 16-bit colours have lost.
    data[colors.length + index] = image.pixels[index * 4 + 3]!;
  }
  return data;
}

/**
 * Keeps the first three bytes of each four in their order and drops the fourth. `index` walks the
 * source by 4 while `at` walks the result by 3, and the length of the result ends the loop.
 */
function packRgb888({ pixels }: DecodedImage): Uint8Array {
  const data = new Uint8Array((pixels.length / 4) * 3);
  for (let index = 0, at = 0; at < data.length; index += 4) {
    data[at++] = pixels[index]!;
    data[at++] = pixels[index + 1]!;
    data[at++] = pixels[index + 2]!;
  }
  return data;
}

/** The image as the product shows it, with the colours that it got. */
export function expandPixelsV9({ width, height, cf, data }: LvglImageV9): DecodedImage {
  const count = width * height;
  // The table holds functions, so that only the unpacker for `cf` runs; the others would misread
  // the data.
  const words = {
    LV_COLOR_FORMAT_I4: () => unpackIndexedImage(data, width, 4),
    LV_COLOR_FORMAT_I8: () => unpackIndexedImage(data, width, 8),
    LV_COLOR_FORMAT_RGB565: () => unpackTrueColor(data, 16, false),
    LV_COLOR_FORMAT_RGB565A8: () => {
      const colors = unpackTrueColor(data.subarray(0, count * 2), 16, false);
      const alpha = data.subarray(count * 2);
      // Replaces the top byte by the alpha from behind the colours: 0xff112233 with alpha 0x80
      // becomes 0x80112233.
      return colors.map((word, index) => (word & 0xffffff) | (alpha[index]! << 24));
    },
    LV_COLOR_FORMAT_RGB888: () =>
      Uint32Array.from({ length: count }, (_, index) => {
        // Pixel 2 lies in bytes 6 to 8, blue first. The format stores no alpha, so the word below
        // gets 0xff for it.
        const [blue = 0, green = 0, red = 0] = data.subarray(index * 3, index * 3 + 3);
        return 0xff000000 | (red << 16) | (green << 8) | blue;
      }),
    LV_COLOR_FORMAT_ARGB8888: () => unpackTrueColor(data, 32, true),
    LV_COLOR_FORMAT_XRGB8888: () => unpackTrueColor(data, 32, false),
  }[cf]();
  return imageOfWords(width, height, words);
}
