import type { ImageSettings } from '../../../model/resources/image-settings.ts';
import { type DecodedImage, imageOfWords, pixelWords } from '../decoded-image.ts';

// Pixels change their places, not their colours.

/** Turns an image clockwise. */
export function rotateDecodedImage(
  image: DecodedImage,
  rotation: ImageSettings['rotation'],
): DecodedImage {
  const { width, height } = image;
  if (rotation === 0) return image;
  if (rotation === 180) {
    return arrange(image, width, height, (x, y) => (height - y) * width - 1 - x);
  }
  return arrange(
    image,
    height,
    width,
    rotation === 90 ? (x, y) => (height - 1 - x) * width + y : (x, y) => (x + 1) * width - 1 - y,
  );
}

/** Cuts off what is too large; what is too small gets a transparent frame. */
export function composeCenteredImage(
  image: DecodedImage,
  width: number,
  height: number,
): DecodedImage {
  if (!needsSize(image, width, height)) return image;
  const left = Math.floor((width - image.width) / 2);
  const top = Math.floor((height - image.height) / 2);
  return arrange(image, width, height, (x, y) => {
    const isOnImage = x >= left && x < left + image.width && y >= top && y < top + image.height;
    return isOnImage ? (y - top) * image.width + x - left : undefined;
  });
}

/** Repeats the image from the top left corner. */
export function composeTiledImage(
  image: DecodedImage,
  width: number,
  height: number,
): DecodedImage {
  if (!needsSize(image, width, height)) return image;
  return arrange(
    image,
    width,
    height,
    (x, y) => (y % image.height) * image.width + (x % image.width),
  );
}

/** Without a size of its own, a widget shows the image as it is. */
export function needsSize(image: DecodedImage, width: number, height: number): boolean {
  return width > 0 && height > 0 && !(image.width === width && image.height === height);
}

/** Takes each pixel from its place in the image. One that has none there is transparent. */
function arrange(
  image: DecodedImage,
  width: number,
  height: number,
  placeInImage: (x: number, y: number) => number | undefined,
): DecodedImage {
  const source = pixelWords(image.pixels);
  const words = new Uint32Array(width * height);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const place = placeInImage(x, y);
      if (place !== undefined) words[y * width + x] = source[place] ?? 0;
    }
  }
  return imageOfWords(width, height, words);
}
