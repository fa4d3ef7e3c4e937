import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { replaceClock } from '../../base/clock.ts';
import { createFolders } from '../../platform/folders/folders.ts';
import { type DialogScript, fakeDialogs } from '../../testing/fake-dialogs.ts';
import { fakeProcesses } from '../../testing/fake-processes.ts';
import { fakeSystem } from '../../testing/fake-system.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { writeFiles } from '../../testing/write-files.ts';
import { packagedFile } from './font-files.ts';
import { fontHandlers } from './font-handlers.ts';
import { subsetFontBuffer } from './font-subset.ts';
import { fontGlyphTester } from './sfnt/font-glyphs.ts';
import { readSfntTables } from './sfnt/sfnt-tables.ts';

// Fonts take seconds when the machine is busy.
vi.setConfig({ testTimeout: 60_000 });

const montserrat = packagedFile('@expo-google-fonts/montserrat/500Medium/Montserrat_500Medium.ttf');

/** A project, and a folder beside it where the user has files. */
function aFontHost(
  files: Readonly<Record<string, string | Uint8Array>> = {},
  script?: DialogScript,
) {
  const folder = aTempFolder();
  writeFiles(folder, files);
  const dialogs = fakeDialogs(script);
  const handlers = fontHandlers({
    folders: createFolders(process.env, process.cwd()),
    processes: fakeProcesses(),
    system: fakeSystem(),
    dialogs,
  });
  const projectDir = join(folder, 'demo');
  const fontDir = join(projectDir, 'assets/fonts');
  mkdirSync(projectDir, { recursive: true });
  return {
    ...handlers,
    dialogs,
    folder,
    projectDir,
    fontDir,
    names: () => readdirSync(fontDir).sort(),
  };
}

/** A font with one of its tables spoilt, behind the few bytes that say what it holds. */
function withNoise(font: Buffer, tag: string): Buffer {
  const { offset = 0, length = 0 } = readSfntTables(font).get(tag) ?? {};
  const noise = Buffer.from(Array.from({ length: length - 36 }, (_, index) => index * 151));
  return Buffer.concat([font.subarray(0, offset + 36), noise, font.subarray(offset + length)]);
}

test('importing a font of a known name asks, renames or replaces', async () => {
  const [one, two] = await Promise.all(
    ['1', '2'].map(async (chars) => subsetFontBuffer(await readFile(montserrat), chars)),
  );
  if (!one || !two) throw new Error('no fonts');
  const host = aFontHost({
    'a/F.TTF': one,
    'b/F.TTF': two,
    'c/F.txt': '',
    'c/F.TTF': 'no font',
    'd/F.TTF': one.subarray(0, one.length / 2),
    'e/F.TTF': withNoise(one, 'cmap'),
  });
  const { projectDir, fontDir, folder } = host;
  const importFrom = (name: string, options = {}) =>
    host.fontImport({ projectDir, sourcePath: join(folder, name), ...options });

  expect(await importFrom('a/F.TTF')).toEqual({ success: true, relativePath: 'F.TTF' });
  expect(await importFrom('a/F.TTF')).toEqual({ success: true, relativePath: 'F.TTF' });
  expect(await importFrom('b/F.TTF')).toEqual({ success: false, conflict: true });
  const renamed = { success: true, relativePath: 'F (2).TTF' };
  expect(await importFrom('b/F.TTF', { renameOnConflict: true })).toEqual(renamed);
  expect(readFileSync(join(fontDir, 'F.TTF'))).toEqual(one);
  await importFrom('b/F.TTF', { overwrite: true, renameOnConflict: true });
  expect(readFileSync(join(fontDir, 'F.TTF'))).toEqual(two);
  for (const name of ['c/F.TTF', 'd/F.TTF', 'e/F.TTF']) {
    const refusal = { success: false, error: 'not a usable font: F.TTF' };
    expect(await importFrom(name, { overwrite: true })).toEqual(refusal);
  }
  expect(await importFrom('c/F.txt')).toEqual({
    success: false,
    error: 'unsupported font format: .txt (supported: ttf, otf)',
  });
  expect(host.names()).toEqual(['.kz54-font-meta.json', 'F (2).TTF', 'F.TTF']);
});

test('a project remembers where its fonts came from', async () => {
  const stop = replaceClock(() => 5);
  const host = aFontHost({ 'demo/assets/fonts/.kz54-font-meta.json': '{"old.ttf":' });
  const { projectDir, fontDir } = host;
  await host.fontImportSystem({ projectDir, filePath: montserrat });
  stop();
  const name = 'Montserrat_500Medium.ttf';
  const meta = {
    origin: 'system',
    familyName: 'Montserrat Medium',
    styleName: 'Regular',
    sourcePath: montserrat,
    importedAt: 5,
  };
  expect(await host.fontGetMeta({ projectDir })).toEqual({ success: true, meta: { [name]: meta } });
  // What could not be read is not lost.
  expect(await readFile(join(fontDir, '.kz54-font-meta.json.bak'), 'utf8')).toBe('{"old.ttf":');

  expect(await host.fontDelete({ projectDir, relativePath: name })).toEqual({ success: true });
  expect(await host.fontGetMeta({ projectDir })).toEqual({ success: true, meta: {} });
});

test('nothing outside the font folder is deleted, listed or read', async () => {
  const host = aFontHost({ 'secret.ttf': 'x', 'demo/assets/fonts/a.otf': 'abc' });
  const { projectDir, fontDir, folder } = host;
  for (const relativePath of ['', '.', '../../..', '../../../secret.ttf', folder]) {
    const request = { projectDir, relativePath };
    expect(await host.fontDelete(request)).toMatchObject({
      error: `file not found: ${relativePath}`,
    });
    expect(await host.fontDeleteFolder(request)).toMatchObject({
      error: `folder not found: ${relativePath}`,
    });
  }
  const urlOf = async (filePath: string) => (await host.fontGetDataUrl({ filePath })).dataUrl;
  expect(await urlOf(`${fontDir}/a.otf`)).toBe('data:font/otf;base64,YWJj');
  expect(await urlOf(`${fontDir}/../../../secret.ttf`)).toBe('');
  expect(await urlOf(join(folder, 'secret.ttf'))).toBe('');
  const { dataUrl } = await host.fontGetDataUrl({ presetValue: 'preset:DejaVuSans.ttf' });
  expect(dataUrl).toMatch(/^data:font\/ttf;base64,AAEAAA/);
});

test('a font with only some letters is a small part of itself', async () => {
  const presetValue = 'preset:Montserrat-Medium.ttf';
  const host = aFontHost({});
  const whole = await host.fontGetDataUrl({ presetValue });
  const letters = await host.fontGetDataUrl({ presetValue, chars: 'Montserrat' });
  expect(letters.dataUrl).toMatch(/^data:font\/ttf;base64,AAEAAA/);
  expect(letters.dataUrl.length).toBeLessThan(whole.dataUrl.length / 20);
});

test('a generated font tells its measures', async () => {
  const host = aFontHost({
    'demo/generated/font/font_notosanscjksc_regular_14.c': '.line_height = 20,\n .base_line = -4,',
  });
  const { projectDir } = host;
  writeFiles(projectDir, {
    'generated/font/font_a_8_b2abcdef.c': '.line_height = 9, .base_line = 2,',
  });
  const metrics = (size: number) =>
    host.fontGetMetrics({ projectDir, fontValue: 'preset:SimSun.woff', size });
  expect(await metrics(14)).toEqual({ lineHeight: 20, baseLine: -4 });
  expect(await metrics(15)).toEqual({});
  const anyVariant = { projectDir, fontValue: 'a.ttf', size: 8 };
  expect(await host.fontGetMetrics(anyVariant)).toEqual({ lineHeight: 9, baseLine: 2 });
  expect(await host.fontGetMetrics({ ...anyVariant, variantTag: 'b4' })).toEqual({});
  // As LVGL measures the font file.
  const drawn = { projectDir, fontValue: 'preset:SimSun.woff', size: 28, isVector: true };
  expect(await host.fontGetMetrics(drawn)).toEqual({ lineHeight: 40, baseLine: 9 });
});

test('a font is cut down to the characters that it has', async () => {
  const target = join(aTempFolder(), 'small.ttf');
  const host = aFontHost({}, { saveFile: [target] });
  const cut = (chars: string) => host.fontSubsetExport({ sourcePath: montserrat, chars });
  expect(await cut(' \t\n')).toEqual({ success: false, error: 'no characters to keep' });
  expect(await cut('你')).toEqual({ success: false, error: 'no glyphs found', missingChars: '你' });
  expect(await cut('BA你A')).toMatchObject({ success: true, filePath: target, missingChars: '你' });
  expect(host.dialogs.asked[0]?.options).toMatchObject({
    defaultPath: 'Montserrat_500Medium_subset.ttf',
  });
  const hasGlyph = fontGlyphTester(await readFile(target));
  expect([...'ABCD'].filter((char) => hasGlyph(char.charCodeAt(0)))).toEqual(['A', 'B']);
  expect(await cut('A')).toEqual({ success: false, canceled: true });
});

test('a character set travels as a text file', async () => {
  const folder = aTempFolder();
  const [saved, foreign] = [join(folder, 'a.txt'), join(folder, 'b.txt')];
  const host = aFontHost({}, { saveFile: [saved], openFile: [[saved], [foreign]] });
  await host.fontExportCharsetTxt({ content: '你好' });
  const answer = { success: true, content: '你好', suspectedBadEncoding: false };
  expect(await host.fontImportCharsetTxt()).toEqual(answer);
  writeFileSync(foreign, Buffer.from('ä', 'latin1'));
  expect(await host.fontImportCharsetTxt()).toMatchObject({ suspectedBadEncoding: true });
  expect(await host.fontImportCharsetTxt()).toEqual({ success: false, error: 'canceled' });
});
