import { mkdir, readdir, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { copyFileWhole } from './copy-file.ts';

/**
 * Adds the files of a folder to another one, which may lie in the first. What is there already
 * stays. Links become files: the copy must not change the original's, nor miss them later.
 */
export async function copyFolder(source: string, target: string): Promise<void> {
  for (const { path, isFolder } of await entriesBelow(source)) {
    const copy = join(target, path);
    if (isFolder) await mkdir(copy, { recursive: true });
    else await copyFileWhole(join(source, path), copy);
  }
}

interface Entry {
  /** Relative to the folder that is copied. */
  readonly path: string;
  readonly isFolder: boolean;
}

/** Each folder before what it holds. */
async function entriesBelow(root: string, path = '.'): Promise<Entry[]> {
  const info = await stat(join(root, path)).catch(() => undefined);
  // A link to nowhere, or no folder to begin with.
  if (!info) return [];
  if (!info.isDirectory()) return [{ path, isFolder: false }];
  const names = await readdir(join(root, path));
  const entries = await Promise.all(names.map((name) => entriesBelow(root, join(path, name))));
  return [{ path, isFolder: true }, ...entries.flat()];
}
