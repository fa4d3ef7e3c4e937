import { isOutsideDir } from '../platform/files/is-outside-dir.ts';

/** Throws for a protected folder and for everything inside it. */
export function assertWritablePath(path: string, protectedFolders: readonly string[]): void {
  if (!protectedFolders.every((folder) => isOutsideDir(folder, path))) {
    throw new Error(`Refusing to write inside protected path: ${path}`);
  }
}
