import { existsSync } from 'node:fs';
import { open, readdir, rename, rm } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { nowMs } from '../../../base/clock.ts';

/**
 * Windows lets nobody write a program that still runs, but allows it another name. Answers that
 * name when the program had to make way. What made way earlier is deleted once it is free.
 */
export async function moveLockedExecutable(path: string): Promise<string | undefined> {
  if (!existsSync(path)) return undefined;
  await deleteLeftovers(path);
  if (await isWritable(path)) return undefined;
  for (const target of [`${path}.old`, `${path}.old-${nowMs()}`]) {
    try {
      await rename(path, target);
      return target;
    } catch {
      // An earlier leftover may still run under this name.
    }
  }
  return undefined;
}

async function deleteLeftovers(path: string): Promise<void> {
  const folder = dirname(path);
  for (const name of await readdir(folder)) {
    if (!name.startsWith(`${basename(path)}.old`)) continue;
    await rm(join(folder, name), { force: true }).catch(() => {});
  }
}

async function isWritable(path: string): Promise<boolean> {
  try {
    await (await open(path, 'r+')).close();
    return true;
  } catch {
    return false;
  }
}
