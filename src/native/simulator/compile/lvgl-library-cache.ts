import { createHash } from 'node:crypto';
import { existsSync } from 'node:fs';
import { mkdir, readdir, readFile, stat } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { readTextIfThere } from '../../../platform/files/read-text-if-there.ts';
import { replaceFile } from '../../../platform/files/replace-file.ts';
import type { Folders } from '../../../platform/folders/folders.ts';
import { isLvglSourceTree } from '../../../platform/folders/lvgl-folders.ts';

interface LvglBuild {
  readonly projectDir: string;
  readonly gccPath: string;
  readonly lvglDir: string;
  readonly flags: string;
}

/**
 * Compiling LVGL takes longer than everything else, so projects with the same settings share one
 * library. One that brings its own LVGL can't: nobody knows what was changed in there.
 */
export async function resolveLvglLibCachePath(
  { userData }: Pick<Folders, 'userData'>,
  build: LvglBuild,
): Promise<string | undefined> {
  if (hasOwnLvgl(build.projectDir)) return undefined;
  return join(userData, 'lvgl-libcache', await computeLvglConfigHash(build), libraryName);
}

export const hasOwnLvgl = (projectDir: string): boolean =>
  isLvglSourceTree(join(projectDir, 'simulator', 'third_party', 'lvgl'));

const libraryName = 'liblvgl.a';

/** Covers all that the compiled library depends on. */
async function computeLvglConfigHash(build: LvglBuild): Promise<string> {
  const { projectDir, gccPath, lvglDir, flags } = build;
  const configs = [
    'simulator/lv_conf_custom.h',
    'generated/lv_conf.h',
    'generated/lv_conf_custom.h',
  ].map((path) => join(projectDir, path));
  const cmakePath = join(projectDir, 'simulator', 'CMakeLists.txt');
  const parts = [
    basename(lvglDir),
    lvglDir,
    `flags:${flags}`,
    ...(await sourceAges(lvglDir)),
    ...(await Promise.all(configs.map(readTextIfThere))).filter((text) => text !== undefined),
    ...colorDepth((await readTextIfThere(cmakePath)) ?? ''),
    await compilerKey(gccPath),
  ];
  return createHash('sha1').update(parts.join('\0')).digest('hex');
}

/** A version that isn't released yet is replaced in place: unpacked anew, or pulled by Git. */
async function sourceAges(lvglDir: string): Promise<string[]> {
  const files = await Promise.all(
    ['lvgl.h', 'lv_version.h', '.git/index'].map((name) =>
      stat(join(lvglDir, name)).catch(() => undefined),
    ),
  );
  return files.map((file) => `age:${file?.mtimeMs ?? ''}`);
}

function colorDepth(cmakeText: string): string[] {
  const depth = /-DLV_COLOR_DEPTH=(\d+)/.exec(cmakeText)?.[1];
  return depth ? [`color-depth:${depth}`] : [];
}

async function compilerKey(gccPath: string): Promise<string> {
  const file = await stat(gccPath).catch(() => undefined);
  return file ? `gcc:${gccPath}:${file.size}:${file.mtimeMs}` : `gcc:${gccPath}`;
}

/** Keeps the LVGL that a build has compiled. A failure only costs the next build its time. */
export async function cacheLvglLibrary(buildDir: string, cachePath: string): Promise<void> {
  if (existsSync(cachePath)) return;
  try {
    const files = await readdir(buildDir, { recursive: true });
    const library = files.find((file) => basename(file) === libraryName);
    if (!library) return;
    await mkdir(dirname(cachePath), { recursive: true });
    // As a whole: every later build would link half a library, and fail.
    await replaceFile(cachePath, await readFile(join(buildDir, library)));
  } catch {
    // The project itself is built.
  }
}
