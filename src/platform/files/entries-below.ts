import { lstat, readdir, stat } from 'node:fs/promises';
import { join, posix } from 'node:path';

export interface EntryBelow {
  /** Relative to the folder, with slashes. The folder itself is "." */
  readonly path: string;
  /** A linked folder is "other": it may hold half the disk, or this very folder. */
  readonly kind: 'folder' | 'file' | 'other';
  readonly isLink: boolean;
}

/** A folder and what it holds on all levels, each folder before its contents. */
export async function entriesBelow(
  root: string,
  isWanted: (path: string) => boolean = () => true,
  path = '.',
): Promise<readonly EntryBelow[]> {
  const info = await stat(join(root, path)).catch(() => undefined);
  // A link to nowhere, or no folder to begin with.
  if (!info) return [];
  const isLink = path !== '.' && (await lstat(join(root, path))).isSymbolicLink();
  if (info.isFile()) return [{ path, kind: 'file', isLink }];
  if (isLink || !info.isDirectory()) return [{ path, kind: 'other', isLink }];
  const names = await readdir(join(root, path));
  const paths = names.map((name) => posix.join(path, name)).filter(isWanted);
  const entries = await Promise.all(paths.map((below) => entriesBelow(root, isWanted, below)));
  return [{ path, kind: 'folder', isLink }, ...entries.flat()];
}
