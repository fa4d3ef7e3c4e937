import { createHash } from 'node:crypto';
import { mkdir, realpath, rm, symlink } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import type { Folders } from '../../../platform/folders/folders.ts';

/**
 * Another way to a project folder whose own path the tools can't read. Ninja cuts the names of
 * headers at some characters and compiles everything anew each time; CMake takes others for lists,
 * patterns or variables, and finds no sources.
 */
export async function readablePath(
  projectDir: string,
  { userData }: Pick<Folders, 'userData'>,
): Promise<string> {
  if (!unreadable.test(projectDir)) return projectDir;
  const name = createHash('sha1').update(projectDir).digest('hex');
  const link = join(userData, 'build-links', name);
  try {
    if ((await realpath(link).catch(() => undefined)) === (await realpath(projectDir))) return link;
    await rm(link, { force: true });
    await mkdir(dirname(link), { recursive: true });
    // On Windows a junction, for which nobody needs special rights.
    await symlink(projectDir, link, 'junction');
    return link;
  } catch {
    return projectDir;
  }
}

const unreadable = /[&'`^<?*;[\]"$]/;
