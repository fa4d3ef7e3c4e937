import type { Size } from '../../model/geometry/box.ts';
import { defaultPresetFont, resolvePresetAlias } from '../../model/typographies/preset-fonts.ts';
import { ceilToGrid, type DesignContext, type TypographyRole } from '../metrics.ts';
import { defaultFontAdvances } from './shipped-fonts.ts';

/** The place that a text takes in one of the project's typographies. */
export function measureText(
  { sizes, letterWidths }: Pick<DesignContext, 'sizes' | 'letterWidths'>,
  text: string,
  role: TypographyRole,
): Size {
  const size = sizes[role];
  return {
    w: ceilToGrid(estimateTextWidth(text, size, letterWidths[role]) + 4),
    h: ceilToGrid(lineHeightFor(size)),
  };
}

export function lineHeightFor(fontSize: number): number {
  return Math.ceil((fontSize * 13) / 10);
}

/** How wide letters of a font can be, where those of the default font are 1: most are wider. */
export function letterWidthOf(fontFile: string): number {
  const font = resolvePresetAlias(fontFile);
  if (font === defaultPresetFont) return 1;
  // All letters of the pixel font are as wide as they are high.
  return font === 'preset:unscii-8.ttf' ? 2 : 1.2;
}

/** In pixels, of one line: by the kinds of its characters, but never less than the font can take. */
export function estimateTextWidth(text: string, fontSize: number, letterWidth?: number): number {
  return measureLine(text, fontSize, letterWidth).width;
}

/** A line up to where its room ends, but at least one character. */
function measureLine(text: string, fontSize: number, letterWidth = 1, room = Infinity) {
  let [byKind, inFont, length] = [0, 0, 0];
  for (const char of text) {
    const { share, advance } = charWidth(char);
    byKind += share * fontSize;
    // LVGL rounds each letter.
    inFont += Math.round(advance * fontSize * letterWidth);
    if (length > 0 && Math.max(byKind, inFont) > room) break;
    length += char.length;
  }
  return { width: Math.max(byKind, inFont), length };
}

/** In pixels, of one line in the default font: not an estimate to be on the safe side. */
export function widthInDefaultFont(text: string, fontSize: number): number {
  return [...text].reduce((sum, char) => sum + Math.round(charWidth(char).advance * fontSize), 0);
}

interface CharWidth {
  readonly share: number;
  readonly advance: number;
}

/** Most texts are made of the same few letters, and checks measure them all after every edit. */
const knownWidths = new Map<string, CharWidth>();

function charWidth(char: string): CharWidth {
  const known = knownWidths.get(char);
  if (known) return known;
  const share = widthShare(char);
  const width = { share, advance: fontAdvance(char) ?? share };
  knownWidths.set(char, width);
  return width;
}

/** In parts of the font's size. */
function widthShare(char: string): number {
  if (isCjkText(char) || /[\uE000-\uF8FF]/.test(char)) return 1;
  if (char === ' ') return 0.3;
  if (/[A-Z]/.test(char)) return 0.68;
  if (/[0-9]/.test(char)) return 0.58;
  return /[a-z]/.test(char) ? 0.55 : 0.6;
}

function fontAdvance(char: string): number | undefined {
  const codePoint = char.codePointAt(0) ?? 0;
  for (const [first, widths] of defaultFontAdvances) {
    const width = widths[codePoint - first];
    if (width) return width / 1000;
  }
  // Its further signs, such as Chinese commas, are as wide as they are high.
  return /[\u2123-\uFF60]/.test(char) ? 1 : undefined;
}

/** Chinese, Japanese or Korean. */
export function isCjkText(text: string): boolean {
  return /[\u3040-\u30FF\u3400-\u9FFF\uAC00-\uD7AF]/.test(text);
}

/** How many lines a text takes in a width. It breaks between words, and between Chinese characters. */
export function countLines(
  text: string,
  fontSize: number,
  width: number,
  letterWidth?: number,
): number {
  const fittingLength = (piece: string) => measureLine(piece, fontSize, letterWidth, width).length;
  return text
    .split(/\r\n|\r|\n/)
    .reduce((count, line) => count + countWrappedLines(line, fittingLength), 0);
}

function countWrappedLines(line: string, fittingLength: (piece: string) => number): number {
  const fits = (piece: string) => fittingLength(piece) === piece.length;
  let [lines, current] = [1, ''];
  for (const [word, sign = ''] of line.matchAll(unbrokenPieces)) {
    if (fits(current + word + sign)) {
      current += word;
      continue;
    }
    if (current !== '') lines++;
    current = word;
    // A word that is wider than the line breaks anywhere.
    while (!fits(current)) {
      current = current.slice(fittingLength(current));
      lines++;
    }
  }
  return lines;
}

/**
 * As LVGL breaks lines: a blank or a comma without room begins the next one, and so does a word when
 * the sign behind it has no room.
 */
const unbrokenPieces = /[\u4E00-\u9FA5 ,.;:\-_]|[^\u4E00-\u9FA5 ,.;:\-_]+(?=(.?))/gs;
