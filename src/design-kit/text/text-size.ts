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
  const { byKind, inFont } = continueLine(emptyLine, text, { fontSize, letterWidth });
  return Math.max(byKind, inFont);
}

/** What stands in a line, with its two widths. */
interface Line {
  readonly byKind: number;
  readonly inFont: number;
  readonly length: number;
}

export interface LineRoom {
  readonly fontSize: number;
  readonly letterWidth?: number;
  readonly width?: number;
  /** As LVGL draws it: a new text needs room to spare, but one that is there may fill its place. */
  readonly isExact?: boolean;
}

const emptyLine: Line = { byKind: 0, inFont: 0, length: 0 };

/** Takes in as much of a text as there is room for. An empty line takes at least one character. */
function continueLine(
  line: Line,
  text: string,
  { fontSize, letterWidth = 1, width = Infinity, isExact = false }: LineRoom,
): Line {
  let { byKind, inFont, length } = line;
  for (const char of text) {
    const { share, advance } = charWidth(char);
    if (!isExact) byKind += share * fontSize;
    // Chinese characters fill a square in every font. LVGL rounds each letter.
    inFont += Math.round(fontSize * (advance === 1 ? 1 : advance * letterWidth));
    if (length > 0 && Math.max(byKind, inFont) > width) break;
    length += char.length;
  }
  return { byKind, inFont, length };
}

/** In pixels, of one line: what LVGL needs at most in the default font, and as a rule in others. */
export function widthInFont(text: string, fontSize: number, letterWidth?: number): number {
  return continueLine(emptyLine, text, { fontSize, letterWidth }).inFont;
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

/** How wide a character is, in parts of the font's size. */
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
export function countLines(text: string, room: LineRoom): number {
  return text.split(/\r\n|\r|\n/).reduce((count, line) => count + countWrappedLines(line, room), 0);
}

function countWrappedLines(text: string, room: LineRoom): number {
  let [lines, line] = [1, emptyLine];
  for (const [word, sign = ''] of text.matchAll(unbrokenPieces)) {
    const withWord = continueLine(line, word, room);
    const withSign = continueLine(withWord, sign, room);
    if (withSign.length === line.length + word.length + sign.length) {
      line = withWord;
      continue;
    }
    if (line.length > 0) lines++;
    line = continueLine(emptyLine, word, room);
    // A word that is wider than the line breaks anywhere.
    for (let rest = word; line.length < rest.length; lines++) {
      rest = rest.slice(line.length);
      line = continueLine(emptyLine, rest, room);
    }
  }
  return lines;
}

/**
 * As LVGL breaks lines: a blank or a comma without room begins the next one, and so does a word when
 * the sign behind it has no room.
 */
const unbrokenPieces = /[\u4E00-\u9FA5 ,.;:\-_]|[^\u4E00-\u9FA5 ,.;:\-_]+(?=(.?))/gs;
