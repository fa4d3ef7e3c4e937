import { isAbsolute, relative, sep } from 'node:path';

/** The folder itself is not outside. */
export function isOutsideDir(folder: string, path: string): boolean {
  const way = relative(folder, path);
  return way === '..' || way.startsWith(`..${sep}`) || isAbsolute(way);
}
