import { existsSync } from 'node:fs';
import { resolve } from 'node:path';
import { readTextIfThere } from '../../../platform/files/read-text-if-there.ts';
import type { Toolchain } from './toolchain.ts';

/** Whether a build folder was configured for another place or with other tools. */
export async function isCmakeCacheStale(
  cachePath: string,
  sourceDir: string,
  toolchain: Toolchain,
): Promise<boolean> {
  if (!existsSync(cachePath)) return false;
  const entries = await readCmakeCache(cachePath);
  const expected = {
    CMAKE_HOME_DIRECTORY: sourceDir,
    CMAKE_COMMAND: toolchain.cmakePath,
    CMAKE_C_COMPILER: toolchain.gccPath,
    CMAKE_CXX_COMPILER: toolchain.gxxPath,
    CMAKE_MAKE_PROGRAM: toolchain.ninjaPath,
    TARNWICK_LVGL_DIR: toolchain.lvglDir,
  };
  return (
    entries.get('CMAKE_GENERATOR') !== 'Ninja' ||
    Object.entries(expected).some(([name, path]) => !isSamePath(entries.get(name), path))
  );
}

/** What a build folder was configured with, by name. Empty when nobody can tell. */
export async function readCmakeCache(path: string): Promise<ReadonlyMap<string, string>> {
  const text = (await readTextIfThere(path).catch(() => undefined)) ?? '';
  return new Map(
    Array.from(text.matchAll(cacheEntry), ([, name = '', value = '']) => [name, value] as const),
  );
}

/** NAME:TYPE=VALUE; comments begin with // or #. */
const cacheEntry = /^(?!\/\/|#)([^:=\r\n]+):[^=\r\n]*=(.*?)\r?$/gm;

/** Whether an entry names a path. */
export function isSamePath(cached: string | undefined, path: string): boolean {
  return Boolean(cached?.trim()) && pathKey(cached ?? '') === pathKey(path);
}

const pathKey = (path: string) =>
  resolve(path.trim()).replaceAll('\\', '/').replace(/\/+$/, '').toLowerCase();

/** What CMake says when its cache comes from elsewhere. */
export const staleCachePatterns = [
  /CMakeCache\.txt directory .* is different than/i,
  /The source .* does not match the source/i,
  /CMAKE_(C|CXX)_COMPILER .* has changed/i,
  /variables that require your cache to be deleted/i,
  /could not find CMAKE_ROOT/i,
  /is not a full path to an existing compiler tool/i,
  /CMAKE_MAKE_PROGRAM is not set/i,
];
