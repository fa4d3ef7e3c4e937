/*
 * Converts tiny fonts built in memory and reads the arrays of the resulting C text, to check
 * pixels, code points and boxes. Files that break a rule of the format must be refused with the
 * message meant for the user.
 */
import { expect, test } from 'vitest';
import { anXbf, dot } from '../../../testing/an-xbf-font.ts';
import { convertXbfToLvgl } from './xbf-to-c.ts';

const options = { cName: 'font_demo_8', sourceName: 'demo.xbf' };

/** The entries of an array in a C file, without its blanks and comments. */
function arrayOf(source: string, name: string): string {
  // `[^]*?` also crosses line ends and stops at the first closing brace on its own line. An array
  // that is missing gives an empty text.
  const body = new RegExp(` ${name}\\[\\] = \\{\\n([^]*?)\\n\\};`).exec(source)?.[1] ?? '';
  return body
    .replace(/\/\*.*?\*\/|\s+/g, ' ')
    .replace(/ +/g, ' ')
    .trim();
}

test('characters and pixels keep their places, also behind a gap', () => {
  // Three pixels of 1, 2 and 3. The last four bits only fill up the row's second byte.
  const line = { width: 3, rows: [[0x12, 0x30]] };
  const source = convertXbfToLvgl(
    anXbf({ A: line, B: { width: 2, rows: [[0]] }, D: line }),
    options,
  );

  // B has no visible pixel and stores no bytes, so only the two bytes of A and the two of D
  // remain.
  expect(arrayOf(source, 'glyph_bitmap')).toBe('0x12, 0x30, 0x12, 0x30,');
  // Distances from A. B is blank but still a character, so only C is missing.
  expect(arrayOf(source, 'unicode_list_1')).toBe('0x0, 0x1, 0x3,');
  // Widths are in sixteenths: 64 is 4 pixels, 48 is 3. B and D both start at byte 2, because B
  // takes up no bytes.
  expect(arrayOf(source, 'glyph_dsc')).toContain(
    [
      '{.bitmap_index = 0, .adv_w = 64, .box_w = 3, .box_h = 1, .ofs_x = 0, .ofs_y = 4} ,',
      '{.bitmap_index = 2, .adv_w = 48, .box_w = 0, .box_h = 0, .ofs_x = 0, .ofs_y = 0} ,',
      '{.bitmap_index = 2, .adv_w = 64, .box_w = 3, .box_h = 1, .ofs_x = 0, .ofs_y = 4}',
    ].join(' '),
  );
});

// The header takes 18 bytes and the table entry of the single character the next 6. Zeroing the
// entry makes its size 0, which counts as no character; cutting at 20 ends the file inside the
// table; a start of 20 lies before the table's end at 24. Three bytes a row don't fit 3 pixels of
// four bits, which take 2.
test.each([
  ['what is no XBF file', Buffer.from('GUIY'), '不是有效的 emWin xbf 文件（缺少 GUIX 文件头）'],
  ['a font without characters', anXbf({ A: dot }).fill(0, 18, 24), 'xbf 不含任何字形'],
  ['a cut file', anXbf({ A: dot }).subarray(0, 20), 'xbf 文件被截断（字符表超出文件长度）'],
  [
    'a glyph that points into the table',
    anXbf({ A: dot }).fill(20, 18, 19),
    'xbf 字形 U+0041 的数据范围无效',
  ],
  [
    'other depths than four bits',
    anXbf({ A: { width: 3, rows: [[0, 0, 0]], bytesPerLine: 3 } }),
    'xbf 字形 U+0041 不是 4bpp 抗锯齿格式，仅支持 AA4',
  ],
])('%s is refused with a reason', (_case, bytes, reason) => {
  expect(() => convertXbfToLvgl(bytes, options)).toThrow(reason);
});
