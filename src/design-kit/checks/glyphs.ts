import { designIcons } from '../icons.ts';
import { builtinFontGlyphRanges } from '../text/shipped-fonts.ts';

/** Arrows, signs and pictographs: where the shipped fonts have gaps. */
const symbolChars = /[\u2190-\u2BFF\u{1F000}-\u{1FAFF}]/gu;

/**
 * The signs of a text that a font lacks, each once. Only the fonts that the tool ships are known.
 */
export function missingGlyphs(text: string, fontFileName: string): readonly string[] {
  const ranges = builtinFontGlyphRanges[fontFileName];
  const symbols = ranges && text.match(symbolChars);
  return symbols ? [...new Set(symbols)].filter((char) => !isIn(ranges, char)) : [];
}

function isIn(ranges: readonly (readonly [number, number])[], char: string): boolean {
  const codePoint = char.codePointAt(0) ?? 0;
  return ranges.some(([first, last]) => codePoint >= first && codePoint <= last);
}

/** Pictographs that one of LVGL's own symbols can stand for. */
const emojiToSymbol: Readonly<Record<string, string>> = {
  '\u23EE': designIcons.prev,
  '\u23ED': designIcons.next,
  '\u23EA': designIcons.prev,
  '\u23E9': designIcons.next,
  '\u23F8': designIcons.pause,
  '\u23EF': designIcons.play,
  '\u23F9': designIcons.stop,
  '\u23FA': designIcons.stop,
  '\u25B6': designIcons.play,
  '\u2699': designIcons.settings,
  '\u{1F507}': designIcons.mute,
  '\u{1F514}': designIcons.bell,
  '\u2630': designIcons.menu,
  '\u2302': designIcons.home,
  '\u2713': designIcons.ok,
  '\u2714': designIcons.ok,
  '\u2715': designIcons.close,
  '\u2716': designIcons.close,
  '\u26A1': designIcons.charge,
  '\u26A0': designIcons.warning,
  '\u2190': designIcons.left,
  '\u2192': designIcons.right,
  '\u2191': designIcons.up,
  '\u2193': designIcons.down,
  '\u{1F50A}': designIcons.volume,
  '\u{1F3B5}': designIcons.audio,
};

/**
 * A text with LVGL's symbols in place of some characters. Absent when one of them has no symbol.
 */
export function withSymbols(text: string, chars: readonly string[]): string | undefined {
  if (!chars.every((char) => emojiToSymbol[char])) return undefined;
  return chars.reduce(
    // The sign that asks for a coloured picture would be an empty box of its own.
    (changed, char) => changed.replace(RegExp(`${char}\uFE0F?`, 'gu'), emojiToSymbol[char] ?? char),
    text,
  );
}
