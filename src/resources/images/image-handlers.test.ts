/*
 * Runs the image operations on real files in temporary project folders, and checks both the
 * answers and what is left on disk. Where an answer leaves something out, or a file must stay
 * untouched, the file itself is read. The pictures are made in memory from plain colours, so that
 * the expected bytes can be worked out. Several tests call operations one after the other on one
 * project, and what they expect later depends on what the earlier calls left there.
 */
import { readFileSync, statSync, utimesSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import sharp from 'sharp';
import { expect, test } from 'vitest';
import { defaultImageSettings } from '../../model/resources/image-settings.ts';
import { imageService as images } from '../../testing/image-service.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { writeFiles } from '../../testing/write-files.ts';
import { imageOfWords } from './decoded-image.ts';
import { encodePng } from './encode/encode-png.ts';

const settingsFile = 'assets/images/.kz54-image-settings.json';

/**
 * The keys are paths from the project folder: with assets/images/ in front a file is an image of
 * the project, without it a source to import.
 */
function aProject(files: Readonly<Record<string, string | Uint8Array>> = {}): string {
  const projectDir = aTempFolder();
  writeFiles(projectDir, files);
  return projectDir;
}

/**
 * Shows what is stored, including entries that imageGetSettings leaves out because their image is
 * missing.
 */
const readSettings = (projectDir: string): unknown =>
  JSON.parse(readFileSync(join(projectDir, settingsFile), 'utf8'));

test('a picture that nothing could be made of does not come in', async () => {
  // Only the headers of a BMP, with the width at offset 18 and the height at 22. They claim 100
  // million pixels, so the picture has to be refused without any pixel data to read.
  const largeBmp = Buffer.alloc(54);
  largeBmp.write('BM');
  largeBmp.writeInt32LE(10_000, 18);
  largeBmp.writeInt32LE(10_000, 22);
  const files = { 'broken.png': 'no image', 'large.bmp': largeBmp, 'a.png': aPng(1, 1) };
  const projectDir = aProject(files);
  const importFile = (name: string) =>
    images.imageImport({ projectDir, sourcePath: join(projectDir, name), targetFolder: '' });
  expect(await importFile('broken.png')).toEqual({
    success: false,
    error: `unsupported or unreadable image file: ${join(projectDir, 'broken.png')}`,
  });
  expect(await importFile('large.bmp')).toMatchObject({
    error: expect.stringMatching(/^image with more than \d+ pixels/),
  });
  expect(await importFile('a.png')).toEqual({ success: true, relativePath: 'a.png' });
});

test('settings are completed, and a field is removed by setting it to undefined', async () => {
  const projectDir = aProject({ 'assets/images/a.png': '', 'assets/images/anim.GIF': '' });
  const storage = { source: 'virtual' } as const;
  const change = (relativePath: string, settings: object) =>
    images.imageSetSettings({ projectDir, relativePath, settings });

  await change('a.png', { colorFormat: 'INDEXED_8BIT', storage });
  // A GIF does not take the rotation: its settings stay the usual ones, even with the extension in
  // capitals.
  expect(await change('anim.GIF', { rotation: 90 })).toEqual({
    success: true,
    settings: {
      'a.png': { ...defaultImageSettings, colorFormat: 'INDEXED_8BIT', storage },
      'anim.GIF': defaultImageSettings,
    },
  });
  await change('a.png', { storage: undefined, colorFormat: undefined, rotation: 90 });
  expect(readSettings(projectDir)).toEqual({
    'a.png': { ...defaultImageSettings, rotation: 90 },
    'anim.GIF': defaultImageSettings,
  });
});

test('settings go with their images, but stay while one is only away', async () => {
  // icons2 begins like icons, so a deletion by bare prefix would drop its settings too. Only the
  // first three paths get a file, which leaves away.png with settings alone.
  const paths = ['a.png', 'icons/b.png', 'icons2/c.png', 'away.png'];
  const projectDir = aProject({
    [settingsFile]: JSON.stringify(Object.fromEntries(paths.map((path) => [path, {}]))),
    ...Object.fromEntries(paths.slice(0, 3).map((path) => [`assets/images/${path}`, ''])),
  });

  await images.imageDeleteFolder({ projectDir, relativePath: 'icons/' });
  expect(Object.keys(readSettings(projectDir) as object)).toEqual([
    ...['a.png', 'icons2/c.png', 'away.png'],
  ]);
  await images.imageDelete({ projectDir, relativePath: 'a.png' });
  const settings = { 'icons2/c.png': defaultImageSettings };
  // The answer leaves away.png out, though its entry is still stored.
  expect(await images.imageGetSettings({ projectDir })).toEqual({ success: true, settings });
  const change = { relativePath: 'icons2/c.png', settings: {} };
  expect(await images.imageSetSettings({ projectDir, ...change })).toEqual({
    success: true,
    settings,
  });
  expect(Object.keys(readSettings(projectDir) as object)).toEqual(['icons2/c.png', 'away.png']);
});

test('the settings of many images are written at once', async () => {
  const projectDir = aProject({ 'assets/images/a.png': '', 'assets/images/b.png': '' });
  const changes = ['a.png', 'b.png'].map((relativePath) => ({
    relativePath,
    settings: { rotation: 90 as const },
  }));
  const settings = Object.fromEntries(
    changes.map(({ relativePath }) => [relativePath, { ...defaultImageSettings, rotation: 90 }]),
  );
  expect(await images.imageSetSettings({ projectDir, changes })).toEqual({
    success: true,
    settings,
  });
  expect(readSettings(projectDir)).toEqual(settings);
});

test('settings that nobody can read are never lost', async () => {
  // A file with a merge conflict is no JSON: it reads as no settings, and the next change leaves
  // the old text in a .bak file.
  const projectDir = aProject({ [settingsFile]: '<<<<<<< mine', 'assets/images/a.png': '' });
  expect(await images.imageGetSettings({ projectDir })).toEqual({ success: true, settings: {} });
  await images.imageSetSettings({ projectDir, relativePath: 'a.png', settings: {} });
  expect(readFileSync(join(projectDir, `${settingsFile}.bak`), 'utf8')).toBe('<<<<<<< mine');
});

test('settings of an older version are brought up to date', async () => {
  // INDEXED_4BIT turns into INDEXED_8BIT_ALPHA with L4, which also replaces the stored RLE. The 1
  // is no object and must not keep a.png from being read.
  const old = { 'a.png': { colorFormat: 'INDEXED_4BIT', compression: 'RLE' }, 'b.png': 1 };
  const projectDir = aProject({
    [settingsFile]: JSON.stringify(old),
    'assets/images/a.png': '',
  });
  const current = { ...defaultImageSettings, colorFormat: 'INDEXED_8BIT_ALPHA', compression: 'L4' };
  expect(await images.imageGetSettings({ projectDir })).toMatchObject({
    settings: { 'a.png': current },
  });
});

test('settings that this version can’t use read as usual ones, and stay in the file', async () => {
  // The unusable format, rotation and storage of a.png give way to the usual ones, 7 and 5 become
  // text, and the unknown field glow is passed on. The variant that is null is left out.
  const newer = {
    'a.png': { colorFormat: 'ARGB2222', rotation: 'x', referenceName: 7, storage: null, glow: 1 },
    'b.png': { storage: { source: 'file', path: 5, variants: { red: null } } },
  };
  const projectDir = aProject({
    [settingsFile]: JSON.stringify(newer),
    'assets/images/a.png': '',
    'assets/images/b.png': '',
  });
  expect(await images.imageGetSettings({ projectDir })).toEqual({
    success: true,
    settings: {
      'a.png': { ...defaultImageSettings, referenceName: '7', glow: 1 },
      'b.png': { ...defaultImageSettings, storage: { source: 'file', path: '5', variants: {} } },
    },
  });
  // A change to b.png writes the whole file, so the entry of a.png has to be carried over as it
  // was stored, not as it was read above.
  await images.imageSetSettings({ projectDir, relativePath: 'b.png', settings: { rotation: 90 } });
  expect(readSettings(projectDir)).toMatchObject({ 'a.png': newer['a.png'] });
});

/**
 * A word holds alpha, red, green and blue from the highest byte down, so the usual colour is
 * opaque blue.
 */
const aPng = (width: number, height: number, color = 0xff0000ff) =>
  encodePng(imageOfWords(width, height, new Uint32Array(width * height).fill(color)));

// 256 x 128 is divided by 4 to bring the longer side to 64. 32 x 16 is not enlarged, and the short
// side of 1 x 1000 stays 1, where the scale would give 0.064.
test.each([
  [256, 128, 64, 32],
  [32, 16, 32, 16],
  [1, 1000, 1, 64],
])('the thumbnail of %i x %i pixels has %i x %i', async (width, height, ...size) => {
  const path = join(aProject({ 'a.png': aPng(width, height) }), 'a.png');
  const thumbnail = await images.imageGetThumbnailInfo(path, 64);
  expect(thumbnail).toMatchObject({ success: true, width, height });
  const png = thumbnail.success ? thumbnail.dataUrl.replace('data:image/png;base64,', '') : '';
  const shown = await sharp(Buffer.from(png, 'base64')).metadata();
  expect([shown.width, shown.height]).toEqual(size);
});

test('the frames of an animation become images of their own', async () => {
  // The shades tell the frames apart: the twelfth has index 11, so its blue is 11 * 20 = 220.
  const pngs = Array.from({ length: 12 }, (_, index) => aPng(2, 2, 0xff000000 + index * 20));
  const gif = await sharp(pngs, { join: { animated: true } })
    .gif()
    .toBuffer();
  const projectDir = aProject({ '.run fast.gif': gif, 'a.gif': 'GIF89a', 'a.png': '' });
  const importFrames = (name: string, targetFolder?: string, overwrite?: boolean) => {
    const sourcePath = join(projectDir, name);
    return images.imageImportGifFrames({ projectDir, sourcePath, targetFolder, overwrite });
  };

  const answer = await importFrames('.run fast.gif', 'icons');
  const paths = answer.success ? answer.relativePaths : [];
  expect(paths).toHaveLength(12);
  expect(paths.at(-1)).toBe('icons/run fast/frame_12.png');
  const lastFile = join(projectDir, 'assets/images', paths.at(-1) ?? '');
  const last = readFileSync(lastFile);
  expect([...(await sharp(last).raw().toBuffer()).subarray(0, 4)]).toEqual([0, 0, 220, 255]);

  // The same frames are already there, which is no conflict and needs no overwrite.
  expect(await importFrames('.run fast.gif', 'icons')).toEqual(answer);
  writeFileSync(lastFile, 'retouched');
  // Only the file that differs is named, and it keeps its content until overwrite is given.
  const names = ['icons/run fast/frame_12.png'];
  expect(await importFrames('.run fast.gif', 'icons')).toEqual({
    success: false,
    conflict: true,
    names,
  });
  expect(readFileSync(lastFile, 'utf8')).toBe('retouched');
  expect(await importFrames('.run fast.gif', 'icons', true)).toEqual(answer);
  expect(readFileSync(lastFile)).toEqual(last);

  // The first has the signature of a GIF and nothing behind it, so it fails only when it is
  // decoded.
  for (const [name, error] of [
    ['a.gif', 'failed to decode GIF frames'],
    ['a.png', 'not a GIF file'],
  ] as const) {
    const refusal = { success: false, error: `${error}: ${join(projectDir, name)}` };
    expect(await importFrames(name)).toEqual(refusal);
  }
  expect(await importFrames('.run fast.gif', '../..')).toEqual({
    success: false,
    error: 'folder not found: ../..',
  });
});

test('images are written for use elsewhere', async () => {
  // Both names lead to the symbol img_a. The second file holds PNG data in spite of its extension,
  // and is wider so that the blocks differ.
  const projectDir = aProject({
    'assets/images/a.png': aPng(1, 1),
    'assets/images/a.gif': aPng(2, 1),
  });
  const request = {
    projectDir,
    relativePath: 'a.png',
    exportDir: join(projectDir, 'new', 'folder'),
    exportFormat: 'C',
    binaryFormat: 'ARGB8565',
    imageColorFormat: 'TRUE_COLOR_ALPHA',
  } as const;

  const filePath = join(request.exportDir, 'img_a_merged.c');
  // a.png is asked for twice but gets one block, and a.gif becomes img_a_2.
  expect(await images.imageConvert({ ...request, mergeWith: ['a.gif', 'a.png'] })).toEqual({
    success: true,
    fileName: 'img_a_merged.c',
    filePath,
  });
  // Opaque blue in 16 bits is 0x001f, written low byte first as 0x1f, 0x00 and followed by the
  // alpha 0xff. One pixel takes 3 bytes, two take 6.
  expect(readFileSync(filePath, 'utf8')).toBe(`/* img_a_merged.c */

#include "lvgl.h"

#ifndef LV_ATTRIBUTE_MEM_ALIGN
#define LV_ATTRIBUTE_MEM_ALIGN
#endif

#ifndef LV_ATTRIBUTE_IMG_IMG_A
#define LV_ATTRIBUTE_IMG_IMG_A
#endif

const LV_ATTRIBUTE_MEM_ALIGN LV_ATTRIBUTE_LARGE_CONST LV_ATTRIBUTE_IMG_IMG_A uint8_t img_a_map[] = {
    0x1f, 0x00, 0xff,
};

const lv_img_dsc_t img_a = {
    .header.always_zero = 0,
    .header.w = 1,
    .header.h = 1,
    .data_size = 3,
    .header.cf = LV_IMG_CF_TRUE_COLOR_ALPHA,
    .data = img_a_map,
};

#ifndef LV_ATTRIBUTE_IMG_IMG_A_2
#define LV_ATTRIBUTE_IMG_IMG_A_2
#endif

const LV_ATTRIBUTE_MEM_ALIGN LV_ATTRIBUTE_LARGE_CONST LV_ATTRIBUTE_IMG_IMG_A_2 uint8_t img_a_2_map[] = {
    0x1f, 0x00, 0xff, 0x1f, 0x00, 0xff,
};

const lv_img_dsc_t img_a_2 = {
    .header.always_zero = 0,
    .header.w = 2,
    .header.h = 1,
    .data_size = 6,
    .header.cf = LV_IMG_CF_TRUE_COLOR_ALPHA,
    .data = img_a_2_map,
};
`);

  // Sets the time to one second, or 1000 ms. If it is still there after the same export, the file
  // was not written again.
  utimesSync(filePath, 1, 1);
  await images.imageConvert({ ...request, mergeWith: ['a.gif', 'a.png'] });
  expect(statSync(filePath).mtimeMs).toBe(1000);

  writeFileSync(filePath, '/* placed by hand */');
  const merged = { ...request, mergeWith: ['a.gif'] };
  expect(await images.imageConvert(merged)).toEqual({
    success: false,
    conflict: true,
    names: ['img_a_merged.c'],
  });
  expect(readFileSync(filePath, 'utf8')).toBe('/* placed by hand */');
  expect(await images.imageConvert({ ...merged, overwrite: true })).toMatchObject({ filePath });
  expect(readFileSync(filePath, 'utf8')).toContain('lv_img_dsc_t img_a = ');

  // Without alpha the pixel is two bytes, and no header stands before them.
  const bin = { ...request, exportFormat: 'BIN', imageColorFormat: 'TRUE_COLOR' } as const;
  await images.imageConvert(bin);
  expect([...readFileSync(join(request.exportDir, 'img_a.bin'))]).toEqual([0x1f, 0]);
  expect(await images.imageConvert({ ...bin, mergeWith: ['a.gif'] })).toEqual({
    success: false,
    error: 'BIN export does not support merging multiple images',
  });
  expect(await images.imageConvert({ ...request, relativePath: '../../a.png' })).toEqual({
    success: false,
    error: 'file not found: ../../a.png',
  });
});
