import { remembered } from '../../base/remembered.ts';
import {
  defaultPresetFont,
  fallbackFonts,
  presetFontFileName,
} from '../../model/typographies/preset-fonts.ts';
import { shippedFontGlyphs, symbolGlyphs } from './shipped-fonts.ts';

/** What a product shows for a character. */
export interface Glyph {
  /** The file name of the shipped font that it comes from. */
  readonly font?: string;
  /** In thousandths of the font's size. */
  readonly width: number;
}

/** What LVGL passes over: it draws nothing, and no box either. */
export const undrawnChars = /[\0-\x1F\u200C\uF8FF]/;

export const defaultFontName = presetFontFileName(defaultPresetFont) ?? '';

/**
 * The characters of a font. When it is converted, it gets LVGL's symbols, and from other fonts what
 * it lacks. Absent: an empty box.
 */
export const glyphsOf = remembered((fontFile: string) => {
  const fileName = presetFontFileName(fontFile);
  return remembered((char: string) => {
    if (fileName === undefined) return guessGlyph(char);
    return shippedGlyph(char, fileName) ?? symbolGlyph(char) ?? lentGlyph(char);
  });
});

/** A project's own font has what its texts need, and letters may be wider than in others. */
function guessGlyph(char: string): Glyph {
  const symbol = symbolGlyph(char);
  if (symbol) return symbol;
  const { width } = lentGlyph(char) ?? { width: 600 };
  // Chinese characters fill a square in every font.
  return { width: width < 1000 ? 1.2 * width : width };
}

function lentGlyph(char: string): Glyph | undefined {
  for (const font of fallbackFonts) {
    const glyph = shippedGlyph(char, presetFontFileName(font) ?? '');
    if (glyph) return glyph;
  }
  return undefined;
}

function shippedGlyph(char: string, font: string): Glyph | undefined {
  const width = widthIn(shippedFontGlyphs[font] ?? '', char);
  return width === undefined ? undefined : { font, width };
}

function symbolGlyph(char: string): Glyph | undefined {
  const width = widthIn(symbolGlyphs, char);
  return width === undefined ? undefined : { width };
}

/** Characters in a row that are equally wide. */
interface GlyphRange {
  readonly first: number;
  readonly last: number;
  readonly width: number;
}

function widthIn(steps: string, char: string): number | undefined {
  const codePoint = char.codePointAt(0) ?? 0;
  const range = readRanges(steps).find(({ last }) => last >= codePoint);
  return range && range.first <= codePoint ? range.width : undefined;
}

/** Reads steps such as "555x3" and "-x2" from the blank on. */
const readRanges = remembered((steps: string): readonly GlyphRange[] => {
  let next = 0x20;
  return steps.split(/\s/).flatMap((step) => {
    const [width = '', times = 1] = step.split('x');
    const first = next;
    next += Number(times);
    return width === '-' ? [] : { first, last: next - 1, width: Number(width) };
  });
});
