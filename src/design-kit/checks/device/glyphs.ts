import { lvglText } from '../../../model/texts/right-to-left.ts';
import type { FontSpec } from '../../../model/typographies/font-spec.ts';
import { presetFontFileName } from '../../../model/typographies/preset-fonts.ts';
import { designIcons } from '../../icons.ts';
import { glyphsOf, undrawnChars } from '../../text/font-glyphs.ts';

/**
 * What a product would show as empty boxes of a text, each character once. The project's own fonts
 * are taken to have everything.
 */
export function missingGlyphs(
  text: string,
  { fontFile, isVector }: Pick<FontSpec, 'fontFile' | 'isVector'>,
): readonly string[] {
  // Most texts have only what every font has.
  if (/^[\n -~]*$/.test(text)) return [];
  const glyphOf = glyphsOf(fontFile);
  return [...new Set(lvglText(text))].filter((char) => {
    const glyph = glyphOf(char);
    // Only a converted font has characters of another one.
    const isBorrowed = glyph?.font !== undefined && glyph.font !== presetFontFileName(fontFile);
    return (!glyph || (isVector && isBorrowed)) && !undrawnChars.test(char);
  });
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
  if (!chars.every((char) => char in emojiToSymbol)) return undefined;
  // Beside them may stand one that asks for a coloured picture.
  return chars.reduce(
    (changed, char) => changed.replaceAll(char, emojiToSymbol[char] ?? ''),
    text.replaceAll('\uFE0F', ''),
  );
}
