/*
 * Turns the bytes of an image file into pixels in the order blue, green, red, alpha. The first
 * bytes tell PNG and JPEG, which go to sharp; for other files the path chooses between the GIF and
 * the BMP decoder. A decoder that yields nothing leads to an error result, and only then is the
 * claimed size read, to pick the message.
 */
import sharp, { type Sharp, type SharpOptions } from 'sharp';
import type { HostResult } from '../../../bridge/host-result.ts';
import { isGifPath } from '../../../model/resources/image-settings.ts';
import type { SourceFile } from '../../workers/file-tasks.ts';
import { type DecodedImage, maxPixels, swapRedBlue } from '../decoded-image.ts';
import { decodeBmp } from './decode-bmp.ts';
import { gifFirstFrame } from './decode-gif.ts';
import { readImageSize } from './read-image-size.ts';

/** A PNG, JPEG, BMP or GIF file, of which the first frame counts. */
export async function decodeImage(file: SourceFile): Promise<HostResult<DecodedImage>> {
  const image = await readImage(file);
  if (image) return { success: true, ...image };
  const problem = (await isTooLarge(file))
    ? `image with more than ${maxPixels} pixels`
    : 'unsupported or unreadable image file';
  return { success: false, error: `${problem}: ${file.path}` };
}

async function isTooLarge({ bytes }: SourceFile): Promise<boolean> {
  // A size that can't be read counts as not too large, so such a file gets the general message.
  const size = await readImageSize(Buffer.from(bytes)).catch(() => undefined);
  return size !== undefined && size.width * size.height > maxPixels;
}

async function readImage({ path, bytes }: SourceFile): Promise<DecodedImage | undefined> {
  // The content goes before the name: a PNG file called a.gif is decoded here too.
  if (isPngOrJpeg(bytes)) return decodePngOrJpeg(bytes).catch(() => undefined);
  return isGifPath(path) ? gifFirstFrame(bytes) : decodeBmp(bytes);
}

const isPngOrJpeg = (bytes: Uint8Array) =>
  signatures.some((signature) => signature.every((byte, index) => bytes[index] === byte));

const signatures = [
  [0x89, 0x50, 0x4e, 0x47],
  [0xff, 0xd8, 0xff],
];

async function decodePngOrJpeg(bytes: Uint8Array): Promise<DecodedImage> {
  const isJpeg = bytes[0] === 0xff;
  const options: SharpOptions = {
    limitInputPixels: maxPixels,
    // Browsers show JPEG files that are damaged or incomplete, and so does the canvas.
    failOn: isJpeg ? 'none' : 'warning',
  };
  const { space, hasProfile } = await sharp(bytes, options).metadata();
  // With a profile, sharp converts the inks by it below; without one they are mixed by hand.
  if (space === 'cmyk' && !hasProfile) return decodeInks(sharp(bytes, options));

  // Phones and screenshots have colours that only their profile tells.
  const { data, info } = await sharp(bytes, options)
    // Photographs may lie on their side.
    .autoOrient()
    .ensureAlpha()
    .raw({ depth: 'uchar' })
    .toBuffer({ resolveWithObject: true });
  const { width, height } = info;
  return { width, height, pixels: swapRedBlue(data) };
}

/** Cyan, magenta, yellow and black without a profile, mixed as browsers do it. */
async function decodeInks(image: Sharp): Promise<DecodedImage> {
  // The pixels stay in CMYK all the way, so each has four bytes, one an ink, as many as the result
  // needs.
  const { data, info } = await image
    .autoOrient()
    .pipelineColourspace('cmyk')
    .toColourspace('cmyk')
    .raw({ depth: 'uchar' })
    .toBuffer({ resolveWithObject: true });
  const pixels = new Uint8Array(data.length);
  for (let at = 0; at < data.length; at += 4) {
    // Full black, 255, leaves no light, and the pixel is black whatever its other inks.
    const light = 255 - data[at + 3]!;
    // Yellow (2) gives blue at place 0, magenta (1) green, cyan (0) red. An ink of 51 under a
    // black of 51 gives 204 * 204 / 255, rounded to 163.
    for (const [place, ink] of [2, 1, 0].entries()) {
      pixels[at + place] = Math.round(((255 - data[at + ink]!) * light) / 255);
    }
    pixels[at + 3] = 255;
  }
  return { width: info.width, height: info.height, pixels };
}
