import { encodeGif } from '../codegen/core/images/gif/encode-gif.ts';
import { buildSharedGifPalette } from '../codegen/core/images/gif/shared-gif-palette.ts';
import { rotateDecodedImage } from '../resources/images/convert/arrange-image.ts';
import { imageOfWords } from '../resources/images/decoded-image.ts';
import { encodeBmp } from '../resources/images/encode/encode-bmp.ts';
import { encodeImageFile } from '../resources/images/encode/encode-image-file.ts';
import { encodePng } from '../resources/images/encode/encode-png.ts';

const side = 48;

/** Four squares, so that one sees how it is turned: red, green, blue and yellow. */
const flag = imageOfWords(
  side,
  side,
  Uint32Array.from({ length: side * side }, (_, index) => {
    const isRight = index % side >= side / 2;
    const isBelow = index >= (side * side) / 2;
    const colors = isBelow ? [0xff0000ff, 0xffffff00] : [0xffff0000, 0xff00ff00];
    return colors[Number(isRight)] ?? 0;
  }),
);

const frames = [flag, rotateDecodedImage(flag, 180)];

/** What the samples of widgets show, by path. */
export const sampleImages = {
  'flag.png': encodePng(flag),
  'flag.jpg': await encodeImageFile(flag, 'jpg'),
  'flag.bmp': encodeBmp(flag),
  'flag.gif': encodeGif({ ...flag, delays: [1], ...buildSharedGifPalette([flag]) }),
  // Soon upside down, and then for long.
  'turning.gif': encodeGif({ ...flag, delays: [1, 6000], ...buildSharedGifPalette(frames) }),
};

/** Images as the page shows them. */
export function imageUrls(
  images: Readonly<Record<string, Uint8Array>>,
): Readonly<Record<string, string>> {
  const urls = Object.entries(images).map(([path, bytes]) => [
    path,
    `data:image/${path.split('.').at(-1)};base64,${Buffer.from(bytes).toString('base64')}`,
  ]);
  return Object.fromEntries(urls);
}

export const sampleImageUrls = imageUrls(sampleImages);
