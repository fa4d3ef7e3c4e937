import { remembered } from '../../base/remembered.ts';
import { defaultFontName, type Glyph, glyphsOf, undrawnChars } from './font-glyphs.ts';
import { alikeLetters, letterDistances } from './shipped-fonts.ts';

/** How wide a letter is before the next one, in the whole pixels that LVGL counts. */
export type LetterWidth = (letter: string, next: string) => number;

/** The letters of a font in one size. Those of the project's own fonts are estimated. */
export function letterWidths(fontFile: string, size: number): LetterWidth {
  return widthsIn(fontFile)(size);
}

/** Checks measure the same few pairs of letters after every edit. */
const widthsIn = remembered((fontFile: string) => {
  const glyphOf = glyphsOf(fontFile);
  return remembered((size: number): LetterWidth => {
    const widthsBefore = remembered((letter: string) =>
      remembered((next: string) => {
        if (undrawnChars.test(letter)) return 0;
        const glyph = glyphOf(letter);
        // LVGL draws a box there.
        if (!glyph) return Math.floor(0.65 * size) + 2;
        const distance = isKerned(glyph, glyphOf(next)) ? distanceBetween(letter, next) : 0;
        // A converted font counts in sixteenths of a pixel.
        const sixteenths = (share: number) => Math.round((16 * size * share) / 1000);
        return (sixteenths(glyph.width) + sixteenths(distance) + 8) >> 4;
      }),
    );
    return (letter, next) => widthsBefore(letter)(next);
  });
});

/** Of all fonts only the default one moves letters, and only its own. */
function isKerned(glyph: Glyph, next: Glyph | undefined): boolean {
  return glyph.font === defaultFontName && next?.font === defaultFontName;
}

/** In thousandths of the font's size. */
function distanceBetween(letter: string, next: string): number {
  distances ??= readDistances();
  return distances.get(letter)?.get(next) ?? 0;
}

let distances: ReadonlyMap<string, ReadonlyMap<string, number>> | undefined;

function readDistances() {
  const alike = new Map(alikeLetters.split(/\s/).map((letters) => [[...letters][0], letters]));
  const rows = letterDistances.split('\n').flatMap((row) => {
    const [letters = '', ...groups] = row.split(' ');
    const nextLetters = groups.flatMap((group) => {
      const [, distance, firsts = ''] = /^(.+?):(.+)$/.exec(group) ?? [];
      const all = [...firsts].flatMap((first) => [...(alike.get(first) ?? first)]);
      return all.map((next) => [next, Number(distance)] as const);
    });
    const distancesTo = new Map(nextLetters);
    return [...letters].map((letter) => [letter, distancesTo] as const);
  });
  return new Map(rows);
}
