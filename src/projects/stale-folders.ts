import { readdir, stat } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { nowMs } from '../base/clock.ts';
import { removeWhenFree } from '../platform/files/remove-when-free.ts';
import { firmwareTempPrefix } from './boards/stage-firmware-project.ts';
import { exampleTempPrefix } from './example-folders.ts';

/** A program that ended before its time leaves them behind. */
export async function removeStaleFolders(folder = tmpdir()): Promise<void> {
  const names = await readdir(folder).catch(() => []);
  // What can't be deleted is somebody else's.
  await Promise.allSettled(
    names.map(async (name) => {
      const path = join(folder, name);
      if (await isStale(name, path)) await removeWhenFree(path);
    }),
  );
}

/** Younger ones may be in use: another host exports from them, or makes a project of an example. */
async function isStale(name: string, path: string): Promise<boolean> {
  const isOurs = [exampleTempPrefix, firmwareTempPrefix].some((prefix) => name.startsWith(prefix));
  return isOurs && nowMs() - (await stat(path)).mtimeMs > dayMs;
}

const dayMs = 24 * 60 * 60 * 1000;
