import { lstat, readdir } from 'node:fs/promises';
import { join } from 'node:path';
import { nowMs } from '../../base/clock.ts';
import { isForeign } from './is-foreign.ts';
import { removeWhenFree } from './remove-when-free.ts';

/**
 * Deletes what programs of this user left in a folder when they ended before their time. What is
 * younger than the given age may still be in use.
 */
export async function removeLeftovers(
  folder: string,
  isLeftover: (name: string) => boolean,
  ageMs: number,
): Promise<void> {
  const names = await readdir(folder).catch(() => []);
  await Promise.allSettled(
    names.filter(isLeftover).map(async (name) => {
      const path = join(folder, name);
      const isOld = nowMs() - (await lstat(path)).mtimeMs > ageMs;
      if (isOld && !(await isForeign(path))) await removeWhenFree(path);
    }),
  );
}
