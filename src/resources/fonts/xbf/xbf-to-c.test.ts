import { spawnSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { createFolders } from '../../../platform/folders/folders.ts';
import { lvglSourceDir } from '../../../platform/folders/lvgl-folders.ts';
import { testWithGcc } from '../../../testing/compile-c.ts';
import { aTempFolder } from '../../../testing/temp-folder.ts';
import { writeFiles } from '../../../testing/write-files.ts';
import { convertXbfToLvgl } from './xbf-to-c.ts';

interface TestGlyph {
  readonly width: number;
  readonly rows: readonly (readonly number[])[];
  readonly bytesPerLine?: number;
}

/** A font with these characters, of which each row is given as bytes of two pixels. */
function anXbf(
  glyphs: Readonly<Record<string, TestGlyph>>,
  header: readonly number[] = [],
): Buffer {
  const codes = Object.keys(glyphs).map((char) => char.charCodeAt(0));
  const [first, last] = [Math.min(...codes), Math.max(...codes)];
  const [ySize = 8, yDist = 10, baseline = 7, lHeight = 4, cHeight = 6] = header;
  const head = [ySize, yDist, baseline, lHeight, cHeight, first, last];
  const table: Buffer[] = [];
  const records: Buffer[] = [];
  let offset = 18 + 6 * (last - first + 1);
  for (let code = first; code <= last; code++) {
    const glyph = glyphs[String.fromCharCode(code)];
    const record = glyph ? glyphRecord(glyph) : Buffer.alloc(0);
    const entry = Buffer.alloc(6);
    entry.writeUInt32LE(offset);
    entry.writeUInt16LE(record.length, 4);
    table.push(entry);
    records.push(record);
    offset += record.length;
  }
  return Buffer.concat([Buffer.from('GUIX'), words(head), ...table, ...records]);
}

function glyphRecord({ width, rows, bytesPerLine = Math.ceil(width / 2) }: TestGlyph): Buffer {
  const head = [width + 1, width, rows.length, 0, 2, bytesPerLine];
  return Buffer.concat([words(head), Buffer.from(rows.flat())]);
}

function words(values: readonly number[]): Buffer {
  return Buffer.from(Uint16Array.from(values).buffer);
}

const options = { cName: 'font_demo_8', sourceName: 'demo.xbf' };

/** The entries of an array in a C file, without its blanks and comments. */
function arrayOf(source: string, name: string): string {
  const body = new RegExp(` ${name}\\[\\] = \\{\\n([^]*?)\\n\\};`).exec(source)?.[1] ?? '';
  return body
    .replace(/\/\*.*?\*\/|\s+/g, ' ')
    .replace(/ +/g, ' ')
    .trim();
}

test('characters and pixels keep their places, also behind a gap', () => {
  const line = { width: 3, rows: [[0x12, 0x30]] };
  const source = convertXbfToLvgl(
    anXbf({ A: line, B: { width: 2, rows: [[0]] }, D: line }),
    options,
  );

  expect(arrayOf(source, 'glyph_bitmap')).toBe('0x12, 0x30, 0x12, 0x30,');
  expect(arrayOf(source, 'unicode_list_1')).toBe('0x0, 0x1, 0x3,');
  expect(arrayOf(source, 'glyph_dsc')).toContain(
    [
      '{.bitmap_index = 0, .adv_w = 64, .box_w = 3, .box_h = 1, .ofs_x = 0, .ofs_y = 4} ,',
      '{.bitmap_index = 2, .adv_w = 48, .box_w = 0, .box_h = 0, .ofs_x = 0, .ofs_y = 0} ,',
      '{.bitmap_index = 2, .adv_w = 64, .box_w = 3, .box_h = 1, .ofs_x = 0, .ofs_y = 4}',
    ].join(' '),
  );
});

const dot = { width: 1, rows: [[0xf0]] };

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

testWithGcc('both LVGL versions compile the font', () => {
  const folders = createFolders(process.env, process.cwd());
  const cwd = aTempFolder();
  const withGap = convertXbfToLvgl(anXbf({ A: dot, C: dot }), { ...options, sourceName: '*/.xbf' });
  writeFiles(cwd, {
    'gap.c': withGap,
    'blank.c': convertXbfToLvgl(anXbf({ ' ': { width: 0, rows: [] } }), options),
  });
  expect(readFileSync(join(cwd, 'gap.c'), 'utf8')).toContain('#define FONT_ATTRIBUTE_BITMAP_EXT');
  for (const version of ['v8.3.11', 'v9.6.0']) {
    const lvgl = lvglSourceDir(folders, version);
    const flags = ['-fsyntax-only', '-Wall', '-DLV_CONF_SKIP', `-I${lvgl}`, `-I${lvgl}/include`];
    const { stderr } = spawnSync('gcc', [...flags, 'gap.c', 'blank.c'], { cwd, encoding: 'utf8' });
    expect(stderr).toBe('');
  }
});
