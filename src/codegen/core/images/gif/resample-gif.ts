import { decodeGif } from '../../../../resources/images/decode/decode-gif.ts';
import type { DecodedImage } from '../../../../resources/images/decoded-image.ts';
import type { Size } from '../image-names.ts';
import { encodeGif, type GifAnimation } from './encode-gif.ts';
import { buildSharedGifPalette } from './shared-gif-palette.ts';

/** An animation at another size; nothing for a file that can't be read. */
export function resampleGif(bytes: Uint8Array, size: Size): Uint8Array | undefined {
  const gif = decodeGif(bytes);
  if (!gif) return undefined;
  const { delays, loopCount } = gif;
  const frames = gif.frames.map((frame) => resampleFrameBox(frame, size));
  const animation = { ...size, delays, loopCount, ...buildSharedGifPalette(frames) };
  return encodeGif(
    animation.transparentIndex === undefined ? animation : withClearedStart(animation),
  );
}

/**
 * LVGL begins with an opaque picture, which the end of the first frame clears. So that one comes
 * twice, and the first time it ends at once.
 */
function withClearedStart(animation: GifAnimation): GifAnimation {
  const { frames, delays } = animation;
  return { ...animation, frames: [...frames.slice(0, 1), ...frames], delays: [0, ...delays] };
}

/** Each pixel is the average of those that lie in its place. Colours count by their alpha. */
export function resampleFrameBox(image: DecodedImage, { width, height }: Size): DecodedImage {
  const { pixels: source } = image;
  const pixels = new Uint8Array(width * height * 4);
  const columns = spans(image.width, width);
  let target = 0;
  for (const row of spans(image.height, height)) {
    for (const column of columns) {
      let blue = 0;
      let green = 0;
      let red = 0;
      let alphas = 0;
      for (let y = row.start; y < row.end; y++) {
        for (let x = column.start; x < column.end; x++) {
          const at = (y * image.width + x) * 4;
          const alpha = source[at + 3]!;
          blue += source[at]! * alpha;
          green += source[at + 1]! * alpha;
          red += source[at + 2]! * alpha;
          alphas += alpha;
        }
      }
      if (alphas > 0) {
        pixels[target] = Math.round(blue / alphas);
        pixels[target + 1] = Math.round(green / alphas);
        pixels[target + 2] = Math.round(red / alphas);
      }
      const count = (row.end - row.start) * (column.end - column.start);
      pixels[target + 3] = Math.round(alphas / count);
      target += 4;
    }
  }
  return { width, height, pixels };
}

/** The part of the source that each new pixel covers, along one side. */
function spans(sourceLength: number, length: number) {
  return Array.from({ length }, (_, index) => {
    const start = Math.floor((index * sourceLength) / length);
    const end = Math.floor(((index + 1) * sourceLength) / length);
    return { start, end: Math.max(start + 1, end) };
  });
}
