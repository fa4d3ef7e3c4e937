/*
 * Checks which settings of a project lead to another path for the shared LVGL library, and that a
 * failed copy into the cache leaves no file behind. The copy works on real files in a temporary
 * folder.
 */
import { readdirSync, readFileSync } from 'node:fs';
import * as fs from 'node:fs/promises';
import { dirname, join, sep } from 'node:path';
import { expect, test, vi } from 'vitest';
import { aTempFolder } from '../../../testing/temp-folder.ts';
import { writeFiles } from '../../../testing/write-files.ts';
import { cacheLvglLibrary, resolveLvglLibCachePath } from './lvgl-library-cache.ts';

// The real functions stay in place, but a single call can be made to fail.
vi.mock('node:fs/promises', { spy: true });

test('projects share a compiled LVGL as long as they configure it alike', async () => {
  const projectDir = aTempFolder();
  // Files stay in the same project from call to call, so each path reflects what earlier calls
  // wrote, too.
  const path = (files: Record<string, string>, flags = 'simulator-default') => {
    writeFiles(projectDir, files);
    const build = { projectDir, gccPath: '/usr/bin/gcc', lvglDir: '/lvgl/8.3.11', flags };
    return resolveLvglLibCachePath({ userData: '/data' }, build);
  };
  const first = await path({ 'simulator/lv_conf_custom.h': '#define LV_MEM_SIZE 1' });
  expect(first?.split(sep).join('/')).toMatch(/^\/data\/lvgl-libcache\/[0-9a-f]{40}\/liblvgl\.a$/);
  // Neither a generated source nor a build file without a colour depth enters the hash.
  expect(await path({ 'generated/ui.c': '', 'simulator/CMakeLists.txt': '# demo' })).toBe(first);

  const others = [
    await path({}, 'preview-O0'),
    await path({ 'simulator/CMakeLists.txt': '-DLV_COLOR_DEPTH=16' }),
    await path({ 'simulator/CMakeLists.txt': '-DLV_COLOR_DEPTH=32' }),
    await path({ 'simulator/lv_conf_custom.h': '#define LV_MEM_SIZE 2' }),
  ];
  // The first path and the four others all differ. The two colour depths count as separate
  // settings, although they stand in the same file.
  expect(new Set([first, ...others]).size).toBe(5);
});

test('a project that brings its own LVGL neither takes nor gives a library', async () => {
  const projectDir = aTempFolder();
  writeFiles(projectDir, { 'simulator/third_party/lvgl/lvgl.h': '' });
  const build = { projectDir, gccPath: '/usr/bin/gcc', lvglDir: '/lvgl', flags: '' };
  expect(await resolveLvglLibCachePath({ userData: '/data' }, build)).toBeUndefined();
});

test('an interrupted copy leaves nothing that a later build could link', async () => {
  const folder = aTempFolder();
  writeFiles(folder, { 'build/simulator/liblvgl.a': 'compiled' });
  const cachePath = join(folder, 'cache', 'liblvgl.a');

  // Fails once, and cacheLvglLibrary swallows the error, so the call below resolves.
  vi.mocked(fs.rename).mockRejectedValueOnce(new Error('the power went out'));
  await cacheLvglLibrary(join(folder, 'build'), cachePath);
  expect(readdirSync(dirname(cachePath))).toEqual([]);

  // Nothing stands at cachePath yet, so this call doesn't return early but copies.
  await cacheLvglLibrary(join(folder, 'build'), cachePath);
  expect(readFileSync(cachePath, 'utf8')).toBe('compiled');
});
