/*
 * Hands a picture to the encoder of its format through one table. PNG and BMP can keep the alpha;
 * JPEG has none, so its pixels are first mixed with white and then compressed by sharp.
 */
import type { ImageFileFormat } from '../../../model/resources/image-file-formats.ts';
import { type DecodedImage, swapRedBlue } from '../decoded-image.ts';
import { encodeBmp } from './encode-bmp.ts';
import { encodePng } from './encode-png.ts';

type StandardFormat = Exclude<ImageFileFormat, 'bin'>;

/** The colour depth matters to BMP files, which LVGL reads as they are. */
export async function encodeImageFile(
  image: DecodedImage,
  format: StandardFormat,
  colorDepth?: number,
): Promise<Uint8Array> {
  return encoders[format](image, colorDepth);
}

type Encode = (image: DecodedImage, colorDepth?: number) => Uint8Array | Promise<Uint8Array>;

/**
 * The record type demands an entry for each format but bin, so a format added to the model doesn't
 * compile until it has an encoder.
 */
const encoders: Readonly<Record<StandardFormat, Encode>> = {
  png: encodePng,
  bmp: encodeBmp,
  jpg: encodeJpegOverWhite,
  jpeg: encodeJpegOverWhite,
};

const jpegQuality = 90;

async function encodeJpegOverWhite({ width, height, pixels }: DecodedImage): Promise<Uint8Array> {
  const colors = swapRedBlue(pixels);
  const overWhite = new Uint8Array(colors.length);
  for (let index = 0; index < colors.length; index++) {
    // Setting the two lowest bits leads to the alpha of the same pixel: 4 to 7 all give 7. The
    // alpha bytes are mixed as well, but removeAlpha drops them.
    const alpha = colors[index | 3]!;
    overWhite[index] = Math.round((colors[index]! * alpha + 255 * (255 - alpha)) / 255);
  }
  // It is large, and the host starts without it.
  const { default: sharp } = await import('sharp');
  const file = await sharp(overWhite, { raw: { width, height, channels: 4 } })
    .removeAlpha()
    .jpeg({ quality: jpegQuality })
    .toBuffer();
  return new Uint8Array(file);
}
