import { averageColor, medianCut } from '../../../../resources/images/convert/median-cut.ts';
import { type DecodedImage, pixelWords } from '../../../../resources/images/decoded-image.ts';
import type { GifAnimation } from './encode-gif.ts';

/** Finds the colours that serve all frames best. Pixels are either opaque or transparent. */
export function buildSharedGifPalette(
  frames: readonly DecodedImage[],
): Pick<GifAnimation, 'palette' | 'frames' | 'transparentIndex'> {
  const pictures = frames.map(({ pixels }) => pixelWords(pixels));
  const counts = new Map<number, number>();
  for (const words of pictures) {
    for (const word of words) {
      const color = colorOf(word);
      counts.set(color, (counts.get(color) ?? 0) + 1);
    }
  }
  const hasTransparency = counts.delete(transparent);
  const groups = medianCut(
    { words: Uint32Array.from(counts.keys()), counts: Uint32Array.from(counts.values()) },
    hasTransparency ? 255 : 256,
    redFirst,
  );

  const indexByColor = new Map([[transparent, groups.length]]);
  groups.forEach(({ words }, index) => words.forEach((word) => indexByColor.set(word, index)));
  return {
    palette: [...groups.map(averageColor), ...(hasTransparency ? [0] : [])],
    frames: pictures.map((words) => toIndices(words, indexByColor)),
    transparentIndex: hasTransparency ? groups.length : undefined,
  };
}

const transparent = -1;
const redFirst = [16, 8, 0];

const colorOf = (word: number) => (word >>> 24 < 128 ? transparent : word & 0xffffff);

/**
 * The place of each pixel's colour in the palette. A loop, since animations have millions of
 * pixels.
 */
function toIndices(words: Uint32Array, indexByColor: ReadonlyMap<number, number>): Uint8Array {
  const indices = new Uint8Array(words.length);
  for (let at = 0; at < words.length; at++) {
    indices[at] = indexByColor.get(colorOf(words[at]!)) ?? 0;
  }
  return indices;
}
