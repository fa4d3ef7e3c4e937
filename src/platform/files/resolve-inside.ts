import { lstatSync, realpathSync } from 'node:fs';
import { dirname, isAbsolute, relative, resolve, sep } from 'node:path';
import { assertUsablePath } from './windows-names.ts';

/**
 * The absolute path of something in a folder. Throws for a path that leads out of the folder,
 * by its text or through a link. The folder itself counts as inside.
 */
export function resolveInside(root: string, relativePath: string): string {
  const path = resolve(root, relativePath);
  if (
    isAbsolute(relativePath) ||
    !isWithin(root, path) ||
    !isWithin(followLinks(root), followLinks(path))
  ) {
    throw new Error(`path leads out of its folder: ${relativePath}`);
  }
  assertUsablePath(relativePath);
  return path;
}

function isWithin(folder: string, path: string): boolean {
  const way = relative(folder, path);
  return way !== '..' && !way.startsWith(`..${sep}`) && !isAbsolute(way);
}

/** What doesn't exist yet is taken by its name; a link to nowhere throws. */
function followLinks(path: string): string {
  if (lstatSync(path, { throwIfNoEntry: false })) return realpathSync.native(path);
  const parent = dirname(path);
  return parent === path ? path : resolve(followLinks(parent), relative(parent, path));
}
