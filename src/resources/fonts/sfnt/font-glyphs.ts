import { readRecords, readSfntTables, readU16BE, readU32BE } from './sfnt-tables.ts';

/** Tells whether a font has a glyph for a code point. */
export function fontGlyphTester(bytes: Buffer): (codePoint: number) => boolean {
  const subtables = cmapSubtables(bytes);
  return (codePoint) => subtables.some((start) => cmapHasCodePoint(bytes, start, codePoint));
}

/** Whether text can be drawn with a font: it is whole, and has outlines and characters for them. */
export function isUsableFont(bytes: Buffer): boolean {
  const tables = readSfntTables(bytes);
  const isWhole = [...tables.values()].every(
    (table) => table.offset + table.length <= bytes.length,
  );
  return (
    isWhole &&
    ['cmap', 'head', 'hhea', 'hmtx', 'maxp'].every((tag) => tables.has(tag)) &&
    ['glyf', 'CFF '].some((tag) => tables.has(tag)) &&
    cmapSubtables(bytes).some((start) => isReadableMap(bytes, start))
  );
}

/** Whether it has characters, in the order in which a search expects them. */
function isReadableMap(bytes: Buffer, start: number): boolean {
  const ranges = mappedRanges(bytes, start);
  return (
    ranges.length > 0 &&
    ranges.every(({ first, last }, index) => {
      const previous = ranges[index - 1]?.last ?? -1;
      return previous < first && first <= last;
    })
  );
}

interface CodePointRange {
  readonly first: number;
  readonly last: number;
}

/** The characters that a map of a font knows. Nothing for a list that leaves the file. */
function mappedRanges(bytes: Buffer, start: number): readonly CodePointRange[] {
  const format = readU16BE(bytes, start);
  if (format === 4) {
    const size = readU16BE(bytes, start + 6);
    if (start + 16 + 4 * size > bytes.length) return [];
    const ends = [...readRecords(bytes, start + 14, size / 2, 2)];
    // The last segment only marks the end.
    return ends.slice(0, -1).map((end) => ({
      first: readU16BE(bytes, end + size + 2),
      last: readU16BE(bytes, end),
    }));
  }
  const count = format === 12 ? readU32BE(bytes, start + 12) : 0;
  if (start + 16 + 12 * count > bytes.length) return [];
  return [...readRecords(bytes, start + 16, count, 12)].map((group) => ({
    first: readU32BE(bytes, group),
    last: readU32BE(bytes, group + 4),
  }));
}

/** Where the character maps of a font begin. Each may be as long as the font: no more are read. */
function cmapSubtables(bytes: Buffer): readonly number[] {
  const cmap = readSfntTables(bytes).get('cmap');
  if (!cmap) return [];
  const count = Math.min(readU16BE(bytes, cmap.offset + 2), mostSubtables);
  const records = readRecords(bytes, cmap.offset + 4, count, 8);
  return [...records].map((record) => cmap.offset + readU32BE(bytes, record + 4));
}

const mostSubtables = 20;

/** The two formats in which fonts map Unicode. */
function cmapHasCodePoint(bytes: Buffer, start: number, codePoint: number): boolean {
  const format = readU16BE(bytes, start);
  if (format === 4) return segmentsHaveCodePoint(bytes, start, codePoint);
  if (format === 12) return groupsHaveCodePoint(bytes, start, codePoint);
  return false;
}

/** The first segment that ends behind a code point is the only one that can hold it. */
function segmentsHaveCodePoint(bytes: Buffer, start: number, codePoint: number): boolean {
  // Four lists of this size: ends, starts, differences, and offsets into a list of glyphs.
  const size = readU16BE(bytes, start + 6);
  for (const end of readRecords(bytes, start + 14, size / 2, 2)) {
    if (readU16BE(bytes, end) < codePoint) continue;
    const first = readU16BE(bytes, end + size + 2);
    if (codePoint < first) return false;
    const offsetField = end + 3 * size + 2;
    const offset = readU16BE(bytes, offsetField);
    // A segment may have holes, which stand in the list as glyph 0.
    if (offset) return readU16BE(bytes, offsetField + offset + 2 * (codePoint - first)) !== 0;
    return ((codePoint + readU16BE(bytes, end + 2 * size + 2)) & 0xffff) !== 0;
  }
  return false;
}

function groupsHaveCodePoint(bytes: Buffer, start: number, codePoint: number): boolean {
  for (const group of readRecords(bytes, start + 16, readU32BE(bytes, start + 12), 12)) {
    const first = readU32BE(bytes, group);
    if (first <= codePoint && codePoint <= readU32BE(bytes, group + 4)) return true;
  }
  return false;
}
