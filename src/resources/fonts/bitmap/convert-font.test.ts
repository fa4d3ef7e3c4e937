/*
 * Tests the conversion of fonts into C source for LVGL by reading the glyph comments and pixel
 * values in the text that comes out. The successful cases run the real converter as a child
 * process, with fonts from installed packages or ones built in a temporary folder. The failing
 * cases use a fake process, so that the exit code and the error text are known. Tests vary the
 * shared `conversion` by spreading it.
 */
import { existsSync } from 'node:fs';
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { fallbackFonts } from '../../../model/typographies/preset-fonts.ts';
import { createFolders } from '../../../platform/folders/folders.ts';
import { childProcesses } from '../../../platform/processes/child-processes.ts';
import { fakeProcesses } from '../../../testing/fake-processes.ts';
import { aTempFolder } from '../../../testing/temp-folder.ts';
import { packagedFile, shippedFontPath } from '../font-files.ts';
import { subsetFontBuffer } from '../font-subset.ts';
import { readSfntTables } from '../sfnt/sfnt-tables.ts';
import { convertFont, type FontConversion } from './convert-font.ts';

// Fonts take seconds when the machine is busy.
vi.setConfig({ testTimeout: 60_000 });

const folders = createFolders(process.env, process.cwd());

const conversion: FontConversion = {
  fontPath: packagedFile('@expo-google-fonts/montserrat/500Medium/Montserrat_500Medium.ttf'),
  fallbackFontPaths: fallbackFonts.map((font) => shippedFontPath(folders, font) ?? ''),
  chars: 'A',
  size: 16,
  bpp: 4,
  lvInclude: 'lvgl.h',
  cName: 'font_demo',
};

test('each character comes from a font that has it, whatever stands in the request', async () => {
  // Has characters that could break a command line or a C comment, some that the main font lacks,
  // and two that should get no glyph: the line break and U+0E01.
  const chars = '-*/\n"A℃你한\u0e01';
  const source = await convertFont(
    { folders, processes: childProcesses },
    { ...conversion, chars },
  );
  const glyphs = [...source.matchAll(/\/\* U\+(\w+) /g)].map(([, code = '']) =>
    Number.parseInt(code, 16),
  );
  // Glyphs come in the order of their code points, so the quote (U+0022) stands before the star
  // (U+002A).
  expect(String.fromCodePoint(...glyphs)).toMatch(/^"\*-\/A℃你한\uf001/);
  // Eight of the ten characters get a glyph. The other 60 glyphs begin at U+F001 and come without
  // being asked for.
  expect(glyphs).toHaveLength(8 + 60);
  expect(source).not.toContain(process.cwd());
});

test('a variable font has the strokes of its regular weight', async () => {
  const latin = '@fontsource-variable/noto-sans-sc/files/noto-sans-sc-latin-wght-normal.woff2';
  const fontPath = join(aTempFolder(), 'variable.ttf');
  await writeFile(fontPath, await subsetFontBuffer(await readFile(packagedFile(latin)), 'AI'));
  const inkOf = async (path: string) => {
    const context = { folders, processes: childProcesses };
    const source = await convertFont(context, { ...conversion, fontPath: path, chars: 'AI' });
    // Cuts out the part from the "A" up to U+F001, which holds both letters and no added symbols.
    const [letters = ''] = /(?<=U\+0041 )[^]*(?=U\+F001 )/.exec(source) ?? [];
    // At 4 bits per pixel each hex digit is one pixel, so 0xf3 adds 15 and 3. A value of one digit
    // leaves `b` empty, which counts as 0.
    const pixels = [...letters.matchAll(/0x(\w)(\w?)/g)].flatMap(([, a, b]) => [a, b]);
    return pixels.reduce((sum, digit) => sum + Number.parseInt(digit || '0', 16), 0);
  };
  const regular = await inkOf(conversion.fallbackFontPaths[0] ?? '');
  // As a hairline it would have half as much.
  expect((await inkOf(fontPath)) / regular).toBeCloseTo(1, 1);
});

test('an Arabic letter can stand alone, whether or not the font has a form for that', async () => {
  const bytes = await subsetFontBuffer(await readFile(conversion.fontPath), 'A');
  const cmap = readSfntTables(bytes).get('cmap')?.offset ?? 0;
  // The first encoding record starts 4 bytes into the table and has its offset 4 bytes further on,
  // hence 8.
  const map = cmap + bytes.readUInt32BE(cmap + 8);
  // The letter A becomes a beh: the end, the start and the distance of the only range.
  for (const [place, value] of [
    [14, 0x628],
    [20, 0x628],
    [24, 0x10000 + 1 - 0x628],
  ] as const) {
    bytes.writeUInt16BE(value, map + place);
  }
  const fontPath = join(aTempFolder(), 'arabic.ttf');
  await writeFile(fontPath, bytes);
  const source = await convertFont(
    { folders, processes: childProcesses },
    { ...conversion, fontPath, chars: '\u0628\uFE8F\u200C' },
  );
  // The font maps only U+0628, yet the standalone form U+FE8F gets a glyph too. The joiner control
  // U+200C gets none.
  expect(source.match(/U\+(0628|FE8F|200C) /g)).toEqual(['U+0628 ', 'U+FE8F ']);
});

test('a converter that fails says why, and leaves nothing behind', async () => {
  const processes = fakeProcesses(() => ({ exitCode: 1, stderr: 'Cannot load font\n' }));
  await expect(convertFont({ folders, processes }, conversion)).rejects.toThrow(
    'lv_font_conv exited with code 1: Cannot load font',
  );
  // The last argument is the output path, which must be gone. If no process had started, "." would
  // stand in, which exists, and the test would fail.
  expect(existsSync(processes.started[0]?.args?.at(-1) ?? '.')).toBe(false);

  // No font here has this character. The message differs from the exit code that the fake would
  // give, so the conversion stops before the converter's answer counts.
  const withoutGlyphs = { ...conversion, chars: '\u0e01' };
  await expect(convertFont({ folders, processes }, withoutGlyphs)).rejects.toThrow(
    'no glyphs found',
  );
});
