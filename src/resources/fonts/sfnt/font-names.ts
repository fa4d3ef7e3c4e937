/*
 * Reads the family and style name of a font from its name table, and probes its character map for
 * Chinese. Damaged or missing parts lead to empty names or false, since the readers of
 * `sfnt-tables.ts` give 0 outside the file.
 */
import { fontGlyphTester } from './font-glyphs.ts';
import { readRecords, readSfntTables, readU16BE } from './sfnt-tables.ts';

export interface FontNames {
  /** Empty when the font has none. */
  readonly familyName: string;
  /**
   * Empty when the font has none, too.
   */
  readonly styleName: string;
  /** The font can show Chinese. */
  readonly hasCjk: boolean;
}

export function readFontNames(bytes: Buffer): FontNames {
  const names = readNameTable(bytes);
  // Takes the first record in file order whose text is not empty, so blank ones are passed over.
  const firstOf = (nameId: number) =>
    names.find((name) => name.nameId === nameId && name.text)?.text ?? '';
  // Any one of these is enough.
  const cjkProbeCodePoints = [0x4e00, 0x6c49, 0x9fa5];
  return {
    familyName: firstOf(1),
    styleName: firstOf(2),
    hasCjk: cjkProbeCodePoints.some(fontGlyphTester(bytes)),
  };
}

function readNameTable(bytes: Buffer): readonly { nameId: number; text: string }[] {
  const table = readSfntTables(bytes).get('name')?.offset;
  if (table === undefined) return [];
  // The offsets in the records count from here.
  const strings = table + readU16BE(bytes, table + 4);
  const records = readRecords(bytes, table + 6, readU16BE(bytes, table + 2), 12);
  return [...records].map((record) => {
    const start = strings + readU16BE(bytes, record + 10);
    const length = readU16BE(bytes, record + 8);
    const isMacintosh = readU16BE(bytes, record) === 1;
    // A text that is too long or leaves the file becomes empty, which `firstOf` skips. Its record
    // stays in the list.
    const isName = length <= longestName && start + length <= bytes.length;
    const text = isName ? decodeName(bytes.subarray(start, start + length), isMacintosh) : '';
    return { nameId: readU16BE(bytes, record + 6), text };
  });
}

/** In bytes. Licences and the like, which nobody reads here, are longer. */
const longestName = 1000;

function decodeName(text: Buffer, isMacintosh: boolean): string {
  // Clearing the lowest bit drops an odd last byte: of 9 bytes 8 are decoded.
  const decoded = isMacintosh
    ? text.toString('latin1')
    : utf16be.decode(text.subarray(0, text.length & ~1));
  // NULs go first, since `trim` doesn't remove them: "A \0" would otherwise keep its space.
  return decoded.replaceAll('\0', '').trim();
}

/**
 * Can be shared, as each call decodes a whole text and leaves nothing over.
 */
const utf16be = new TextDecoder('utf-16be');
