import sharp from 'sharp';
import type { HostResult } from '../../../bridge/host-result.ts';
import { isGifPath } from '../../../model/resources/image-settings.ts';
import type { SourceFile } from '../../workers/file-tasks.ts';
import { type DecodedImage, swapRedBlue } from '../decoded-image.ts';
import { decodeBmp } from './decode-bmp.ts';
import { gifFirstFrame } from './decode-gif.ts';

/** A PNG, JPEG, BMP or GIF file, of which the first frame counts. */
export async function decodeImage(file: SourceFile): Promise<HostResult<DecodedImage>> {
  const image = await readImage(file);
  if (image) return { success: true, ...image };
  return { success: false, error: `unsupported or unreadable image file: ${file.path}` };
}

async function readImage({ path, bytes }: SourceFile): Promise<DecodedImage | undefined> {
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
  // The colours stay as they stand in the file: a colour profile would shift them a little.
  const { data, info } = await sharp(bytes, { ignoreIcc: true, limitInputPixels: 2 ** 27 })
    // Photographs may lie on their side.
    .autoOrient()
    .ensureAlpha()
    .raw({ depth: 'uchar' })
    .toBuffer({ resolveWithObject: true });
  const { width, height } = info;
  return { width, height, pixels: swapRedBlue(data) };
}
