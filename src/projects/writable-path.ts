import { isAbsolute, relative, sep } from 'node:path';

/** Throws for a protected folder and for everything inside it. */
export function assertWritablePath(path: string, protectedFolders: readonly string[]): void {
  if (protectedFolders.some((folder) => isWithin(folder, path))) {
    throw new Error(`Refusing to write inside protected path: ${path}`);
  }
}

function isWithin(folder: string, path: string): boolean {
  const way = relative(folder, path);
  return way.split(sep)[0] !== '..' && !isAbsolute(way);
}
