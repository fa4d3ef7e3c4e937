/*
 * Tests the reading of names and glyphs with small fonts built byte by byte, and with a real font
 * that is then cut and garbled. `aFont` wraps tables in a file header and directory, `aNameTable`
 * builds the table of names, and `words` writes the numbers for both. The built files hold only
 * what the readers look at, and leave checksums at 0.
 */
import { readFile } from 'node:fs/promises';
import { expect, test } from 'vitest';
import { packagedFile } from '../font-files.ts';
import { fontGlyphTester } from './font-glyphs.ts';
import { readFontNames } from './font-names.ts';

/**
 * Each value becomes two bytes, the high one first: 0x4e00 gives 4e, 00.
 */
const words = (...values: number[]) =>
  Buffer.concat(values.map((value) => Buffer.of((value >> 8) & 255, value & 255)));

/** A font file with nothing but these tables. */
function aFont(tables: Readonly<Record<string, Buffer>>): Buffer {
  // The tables follow a header of 12 bytes and 16 bytes for each record, so a single table starts
  // at 28.
  let offset = 12 + 16 * Object.keys(tables).length;
  const records = Object.entries(tables).map(([tag, { length }]) => {
    // Offset and length are 32-bit fields whose upper halves stay 0, so a font built here must
    // stay below 64 KB. The tag has to be four bytes long, or the record would not fill its 16.
    const record = Buffer.concat([Buffer.from(tag), words(0, 0, 0, offset, 0, length)]);
    offset += length;
    return record;
  });
  return Buffer.concat([
    words(0, 1, records.length, 0, 0, 0),
    ...records,
    ...Object.values(tables),
  ]);
}

/**
 * Platform 1 has its text read as Latin-1, any other as UTF-16.
 */
type NameRecord = readonly [platform: number, nameId: number, text: Buffer];

function aNameTable(...names: readonly NameRecord[]): Buffer {
  // Counts from the start of the texts, not of the table.
  let offset = 0;
  const records = names.map(([platform, nameId, { length }]) => {
    const record = words(platform, 0, 0, nameId, length, offset);
    offset += length;
    return record;
  });
  const texts = names.map(([, , text]) => text);
  return Buffer.concat([words(0, names.length, 6 + 12 * names.length), ...records, ...texts]);
}

/**
 * Node writes only the little-endian form, so the bytes of each pair are swapped.
 */
const utf16 = (text: string) => Buffer.from(text, 'utf16le').swap16();

// The first family name is empty, and the second is blank once its NUL is gone. The third wins in
// spite of its odd last byte, so "Later" is never reached.
test('a font goes by the first family and style name that says something', () => {
  const names: NameRecord[] = [
    [1, 1, Buffer.alloc(0)],
    [3, 1, utf16(' \0')],
    [3, 1, Buffer.concat([utf16('思源黑体'), Buffer.of(0)])],
    [3, 1, utf16('Later')],
    [1, 2, Buffer.from('Bold')],
  ];
  expect(readFontNames(aFont({ name: aNameTable(...names) }))).toEqual({
    familyName: '思源黑体',
    styleName: 'Bold',
    hasCjk: false,
  });
});

// The offset 4 is counted from its own field and leads to glyph 5. B lies one entry further and
// finds the 0, while @ and D lie outside the segment.
test('a character in a hole of a segment has no glyph', () => {
  // One segment from A to C, whose glyphs are 5, none and 6, and the one that ends each list.
  const subtable = words(4, 0, 0, 4, 0, 0, 0, 0x43, 0xffff, 0, 0x41, 0xffff, 0, 1, 4, 0, 5, 0, 6);
  const hasGlyph = fontGlyphTester(
    aFont({ cmap: Buffer.concat([words(0, 1, 3, 1, 0, 12), subtable]) }),
  );
  expect([...'@ABCD'].filter((char) => hasGlyph(char.charCodeAt(0))).join('')).toBe('AC');
});

test('the shipped fonts are read whole, and no damaged file throws', async () => {
  const path = '@expo-google-fonts/noto-sans-sc/400Regular/NotoSansSC_400Regular.ttf';
  const font = await readFile(packagedFile(path));
  expect(readFontNames(font)).toEqual({
    familyName: 'Noto Sans SC',
    styleName: 'Regular',
    hasCjk: true,
  });
  // The cuts fall inside the header, the directory and the tables. There is nothing to compare: a
  // throw fails the test.
  for (const length of [0, 5, 13, 100, 300, 5000]) readFontNames(font.subarray(0, length));
  // Garbles the bytes by their position, so each run gets the same noise.
  const noise = Buffer.from(font.subarray(0, 3000)).map((byte, index) => byte ^ (index * 31));
  expect(readFontNames(Buffer.from(noise))).toMatchObject({ hasCjk: false });
});
