import { remembered } from '../../base/remembered.ts';
import type { FontSpec } from '../../model/typographies/font-spec.ts';
import { presetFontFileName } from '../../model/typographies/preset-fonts.ts';
import { defaultFontName, glyphsOf, undrawnChars } from './font-glyphs.ts';
import { letterHeights, vectorLines } from './shipped-fonts.ts';

/** In pixels, from the line that letters stand on. */
export interface TextReach {
  readonly above: number;
  readonly below: number;
}

/** How high and how deep the letters of a line reach. */
export function reachOf(text: string, fontFile: string, size: number): TextReach {
  const heightsOf = heightsIn(fontFile);
  let [above, below] = [0, 0];
  for (const letter of text) {
    const heights = heightsOf(letter);
    above = Math.max(above, heights.above);
    below = Math.max(below, heights.below);
  }
  return { above: (size * above) / 100, below: (size * below) / 100 };
}

/**
 * The room that LVGL gives each line: up to the highest and down to the deepest letter that the
 * converted font has. That are at least the printable ASCII characters and LVGL's symbols.
 */
export function lineReach(
  text: string,
  { fontFile, size, isVector }: Pick<FontSpec, 'fontFile' | 'size' | 'isVector'>,
): TextReach {
  if (isVector) return vectorLineReach(fontFile, size);
  const { above, below } = reachOf(`${text}|g`, fontFile, size);
  // That is where the symbols reach. The converter fits all to whole pixels.
  return {
    above: Math.ceil(Math.max(above, 0.9 * size)),
    below: Math.ceil(Math.max(below, 0.14 * size) - 0.25),
  };
}

/** The letters stand a pixel above the line that LVGL reckons with. */
function vectorLineReach(fontFile: string, size: number): TextReach {
  const { above, below } = vectorLines[presetFontFileName(fontFile) ?? ''] ?? usualVectorLine;
  const lineHeight = Math.trunc((size * (above + below)) / 1000);
  const baseLine = Math.trunc((size * below) / 1000) + 1;
  return { above: lineHeight - baseLine, below: baseLine };
}

/** Most fonts have about this. */
const usualVectorLine: TextReach = { above: 970, below: 250 };

/** In hundredths of the font's size. */
const heightsIn = remembered((fontFile: string) => {
  const glyphOf = glyphsOf(fontFile);
  return remembered((letter: string): TextReach => {
    if (undrawnChars.test(letter) || letter === ' ') return { above: 0, below: 0 };
    const font = glyphOf(letter)?.font ?? defaultFontName;
    return readHeights(font).get(letter) ?? usualHeights;
  });
});

/** Of symbols, and of Chinese letters. */
const usualHeights: TextReach = { above: 84, below: 9 };

const readHeights = remembered((font: string): ReadonlyMap<string, TextReach> => {
  const rows = (letterHeights[font] ?? '').split('\n').map((row) => /^(\d+) (\d+) (.*)$/.exec(row));
  return new Map(
    rows.flatMap((row) => {
      const heights = { above: Number(row?.[1]), below: Number(row?.[2]) };
      return [...(row?.[3] ?? '')].map((letter) => [letter, heights] as const);
    }),
  );
});
