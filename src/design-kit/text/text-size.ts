import { remembered } from '../../base/remembered.ts';
import type { Size } from '../../model/geometry/box.ts';
import { profileIdOf } from '../../model/lvgl/versions.ts';
import { lineRules, nextLine } from '../../model/texts/text-lines.ts';
import { defaultPresetFont } from '../../model/typographies/preset-fonts.ts';
import { ceilToGrid, type DesignContext, type TypographyRole } from '../metrics.ts';
import { letterWidths } from './letter-widths.ts';

/** The place that a new text gets in one of the project's typographies, with room to spare. */
export function measureText(
  { sizes, fontFiles }: Pick<DesignContext, 'sizes' | 'fontFiles'>,
  text: string,
  role: TypographyRole,
): Size {
  return placesIn(fontFiles[role])(sizes[role])(text);
}

/** Ready layouts are drawn in many variants, all with the same texts. */
const placesIn = remembered((fontFile: string) =>
  remembered((size: number) =>
    remembered((text: string): Size => {
      const width = estimateTextWidth(text, size, fontFile);
      return {
        w: ceilToGrid(isSymbol(text) ? Math.max(size + 4, width) : width + 4),
        h: ceilToGrid(lineHeightFor(size)),
      };
    }),
  ),
);

const isSymbol = (text: string) => /^[\uE000-\uF8FF]$/.test(text);

export function lineHeightFor(fontSize: number): number {
  return Math.ceil((fontSize * 13) / 10);
}

/**
 * In pixels, of one line that may still change: narrow letters count as usual ones. What is wide
 * already gets no more than it takes.
 */
export function estimateTextWidth(
  text: string,
  fontSize: number,
  fontFile = defaultPresetFont,
): number {
  const widthOf = letterWidths(fontFile, fontSize);
  const widthOfDefault = letterWidths(defaultPresetFont, fontSize);
  let [width, inDefault, usual] = [0, 0, 0];
  for (const char of text) {
    width += widthOf(char, '');
    inDefault += widthOfDefault(char, '');
    usual += fontSize * usualShare(char);
  }
  return usual > inDefault ? (width * usual) / (inDefault || 1) : width;
}

/** How wide characters of this kind usually are in the default font, in parts of its size. */
const usualShare = remembered((char: string): number => {
  if (isCjkText(char) || /[\uE000-\uF8FF]/.test(char)) return 1;
  if (char === ' ') return 0.3;
  if (/[A-Z]/.test(char)) return 0.68;
  if (/[0-9]/.test(char)) return 0.58;
  return /[a-z]/.test(char) ? 0.55 : 0.6;
});

/** Chinese, Japanese or Korean. */
export function isCjkText(text: string): boolean {
  return cjkLetter.test(text);
}

const cjkLetter = /[\u3040-\u30FF\u3400-\u9FFF\uAC00-\uD7AF]/;

/** In pixels, of one line as LVGL draws it. Of the project's own fonts it is an estimate. */
export function widthInFont(text: string, fontSize: number, fontFile = defaultPresetFont): number {
  const widthOf = letterWidths(fontFile, fontSize);
  let width = 0;
  let letter = '';
  for (const next of text) {
    if (letter) width += widthOf(letter, next);
    letter = next;
  }
  return letter ? width + widthOf(letter, '') : 0;
}

export interface LineRoom {
  readonly fontSize: number;
  readonly fontFile?: string;
  readonly width: number;
  readonly letterSpace?: number;
  readonly lvglVersion?: string;
}

/** How many lines LVGL breaks a text into. */
export function countLines(text: string, room: LineRoom): number {
  return breakLines(text, room).count;
}

interface BrokenText {
  readonly count: number;
  readonly first: string;
  readonly last: string;
  /** The first word that is too long for a line, and goes on in the next one. */
  readonly brokenWord?: { readonly word: string; readonly line: number };
}

/** The lines that LVGL breaks a text into. */
export function breakLines(
  text: string,
  { fontSize, fontFile = defaultPresetFont, width, letterSpace = 0, lvglVersion }: LineRoom,
): BrokenText {
  const rules = lineRules[profileIdOf(lvglVersion)];
  const measures = { rules, letterSpace, widthOf: letterWidths(fontFile, fontSize) };
  let count = 0;
  let [first, last] = ['', ''];
  let brokenWord: BrokenText['brokenWord'];
  for (const paragraph of text.split(/\r\n|\r|\n/)) {
    const letters = [...paragraph];
    let start = 0;
    let end = 0;
    do {
      start = end;
      end = nextLine(letters, start, width, measures).end;
      if (count === 0) first = letters.slice(0, end).join('');
      if (!brokenWord && isInWord(letters[end - 1]) && isInWord(letters[end])) {
        brokenWord = { word: wordAt(letters, end), line: count };
      }
      count++;
    } while (end < letters.length);
    last = letters.slice(start).join('');
  }
  return { count, first, last, brokenWord };
}

/** The words of a text, as far as every version of LVGL may break it between them. */
export function wordsOf(text: string): readonly string[] {
  return text.replace(everyCjkLetter, ' $& ').split(/[\r\n ,.;:\-_]/);
}

const everyCjkLetter = new RegExp(cjkLetter, 'g');

/** Chinese and Japanese words may be parted anywhere. */
const isInWord = (letter = '') => /[\p{L}\p{N}]/u.test(letter) && !isCjkText(letter);

function wordAt(letters: readonly string[], at: number): string {
  let [first, end] = [at, at];
  while (isInWord(letters[first - 1])) first--;
  while (isInWord(letters[end])) end++;
  return letters.slice(first, end).join('');
}
