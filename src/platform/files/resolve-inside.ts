import { lstatSync, realpathSync, statSync } from 'node:fs';
import { dirname, isAbsolute, relative, resolve } from 'node:path';
import { isOutsideDir } from './is-outside-dir.ts';
import { assertUsablePath } from './windows-names.ts';

/**
 * The absolute path of something in a folder. Throws for a path that leads out of the folder,
 * by its text or through a link, and for what is neither file nor folder: whoever opens a pipe waits
 * for good. The folder itself counts as inside.
 */
export function resolveInside(root: string, relativePath: string): string {
  const path = resolve(root, relativePath);
  if (
    isAbsolute(relativePath) ||
    isOutsideDir(root, path) ||
    isOutsideDir(followLinks(root), followLinks(path))
  ) {
    throw new Error(`path leads out of its folder: ${relativePath}`);
  }
  assertUsablePath(relativePath);
  const info = statSync(path, { throwIfNoEntry: false });
  if (info && !info.isFile() && !info.isDirectory()) {
    throw new Error(`neither a file nor a folder: ${relativePath}`);
  }
  return path;
}

/** A path below a folder; nothing for one that leads out of it, or is the folder itself. */
export function findBelow(root: string, relativePath: string): string | undefined {
  try {
    const path = resolveInside(root, relativePath);
    return path === resolve(root) ? undefined : path;
  } catch {
    return undefined;
  }
}

/** What doesn't exist yet is taken by its name; a link to nowhere throws. */
function followLinks(path: string): string {
  if (lstatSync(path, { throwIfNoEntry: false })) return realpathSync.native(path);
  const parent = dirname(path);
  return parent === path ? path : resolve(followLinks(parent), relative(parent, path));
}
