/*
 * Turns the bytes of an emWin bitmap font into the text of a C file for LVGL. The parsed glyphs
 * are packed into one run of bytes, each glyph remembering where its part starts, and the code
 * points become a range, with a list if it has gaps. All of this goes into a template, and macros
 * are added to its result. Values that LVGL's fields can't hold throw on the way, so no partial
 * file comes out.
 */
import Handlebars from 'handlebars';
import { addFontPlacementMacros } from '../bitmap/font-placement.ts';
import template from './xbf-font.c.hbs?raw';
import { checkXbf, fontCodePointLabel, parseXbf, type XbfFont, type XbfGlyph } from './xbf-font.ts';

export interface XbfConversionOptions {
  readonly cName: string;
  /** What the C file says it was made from. */
  readonly sourceName: string;
}

/** The C file of an emWin bitmap font. Throws `XbfFormatError` when LVGL can't hold the font. */
export function convertXbfToLvgl(bytes: Buffer, options: XbfConversionOptions): string {
  const font = parseXbf(bytes);
  const context = {
    cName: options.cName,
    sourceName: options.sourceName.replaceAll('*/', '* /'),
    ySize: font.ySize,
    ...glyphFields(font),
    ...characterMap(font.glyphs.map(({ code }) => code)),
    lineHeight: font.yDist,
    baseLine: font.yDist - font.baseline,
    capHeight: font.cHeight,
    xHeight: font.lHeight,
  };
  return addFontPlacementMacros(renderFont(context));
}

/**
 * The output is C, so Handlebars must not turn quotes and the like into HTML entities.
 */
const renderFont = Handlebars.compile<object>(template, { noEscape: true });

/**
 * The largest number that 20 bits hold, as LVGL's `bitmap_index` has no more in its usual, small
 * form.
 */
const maxBitmapBytes = 0xfffff;

/**
 * Glyphs must stay in the order of their code points, since LVGL finds them by position. Bitmaps
 * of 2, 0 and 2 bytes start at 0, 2 and 2.
 */
function glyphFields({ glyphs, baseline }: XbfFont) {
  let bitmapIndex = 0;
  const fields = glyphs.map((glyph) => {
    const bitmap = packAlpha4(glyph);
    const start = bitmapIndex;
    bitmapIndex += bitmap.length;
    return { ...glyphBox(glyph, baseline), bitmapIndex: start, byteLines: hexLines(bitmap) };
  });
  checkXbf(bitmapIndex <= maxBitmapBytes, 'xbf 位图数据超过 LVGL 单字体 1 MB 上限');
  return { glyphs: fields, hasPixels: bitmapIndex > 0 };
}

/**
 * Also true for a glyph of no size, which has no pixels at all.
 */
const isBlank = (alpha: Uint8Array) => !alpha.some((value) => value > 0);

/** Where LVGL draws a glyph; one without a pixel takes only its width. */
function glyphBox(glyph: XbfGlyph, baseline: number) {
  const { code, xDist, xSize, ySize, xPos, yPos, alpha } = glyph;
  const label = fontCodePointLabel(code);
  // LVGL counts this one in sixteenths of a pixel.
  const advW = xDist * 16;
  // LVGL keeps the width in 12 bits: 255 pixels give 4080 and fit, 256 give 4096 and don't.
  checkXbf(advW <= 4095, `xbf 字形 ${label} 的字宽超出 LVGL 范围`);
  // Leaves before the checks of size and offset, so a blank glyph with a huge box is still
  // accepted.
  if (isBlank(alpha)) return { label, advW, boxW: 0, boxH: 0, ofsX: 0, ofsY: 0, isBlank: true };

  // emWin measures down from the top of the line, LVGL up from the base line to the bottom of the
  // box. With a base line at 12, yPos 3 and height 9 give 0; height 11 gives -2, below the line.
  const ofsY = baseline - yPos - ySize;
  const isOffset = (value: number) => value >= -128 && value <= 127;
  checkXbf(xSize <= 255 && ySize <= 255, `xbf 字形 ${label} 的位图尺寸超出 LVGL 范围（最大 255）`);
  checkXbf(isOffset(xPos) && isOffset(ofsY), `xbf 字形 ${label} 的偏移超出 LVGL 范围（int8）`);
  // False for anything but printable ASCII.
  const character = code >= 32 && code <= 126 && String.fromCharCode(code);
  return { label, character, advW, boxW: xSize, boxH: ySize, ofsX: xPos, ofsY };
}

/** Two pixels a byte, without a gap between rows. */
function packAlpha4({ alpha }: XbfGlyph): Uint8Array {
  if (isBlank(alpha)) return new Uint8Array();
  // Rows run on: 2 rows of 3 pixels take 3 bytes, where XBF uses 4. With an odd number of pixels
  // the last four bits are 0.
  return Uint8Array.from(
    { length: Math.ceil(alpha.length / 2) },
    (_, pair) => ((alpha[2 * pair] ?? 0) << 4) | (alpha[2 * pair + 1] ?? 0),
  );
}

function hexLines(bytes: Uint8Array): readonly string[] {
  return numberLines(
    [...bytes].map((byte) => `0x${byte.toString(16).padStart(2, '0')}`),
    16,
  );
}

/** A list of code points is only needed where some are left out. */
function characterMap(codes: readonly number[]) {
  // Relies on the codes being in ascending order. `parseXbf` refuses a font without glyphs, so the
  // zeros are not reached from there.
  const [firstCode = 0, lastCode = 0] = [codes.at(0), codes.at(-1)];
  const rangeLength = lastCode - firstCode + 1;
  checkXbf(rangeLength <= 65535, 'xbf 字符范围超出 LVGL 上限');
  // Codes are distinct and ascending, so as many codes as places means no gap.
  if (rangeLength === codes.length) return { firstCode, rangeLength };
  // Counted from the first code: 0x41 and 0x43 become 0x0 and 0x2.
  const offsets = codes.map((code) => `0x${(code - firstCode).toString(16)}`);
  return { firstCode, rangeLength, offsetLines: numberLines(offsets, 12) };
}

function numberLines(texts: readonly string[], perLine: number): readonly string[] {
  const lines: string[] = [];
  for (let start = 0; start < texts.length; start += perLine) {
    // Each line ends in a comma, the last one too, which C allows in an initializer.
    lines.push(`${texts.slice(start, start + perLine).join(', ')},`);
  }
  return lines;
}
