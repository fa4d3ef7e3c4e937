import { resolve } from 'node:path';

/** Two paths of one file have the same key. */
export function sameFileKey(path: string): string {
  return sameNameKey(resolve(path));
}

/** The key of a path below a folder. Windows takes `Demo.c` and `demo.c` for one file. */
export function sameNameKey(relativePath: string): string {
  return process.platform === 'win32' ? relativePath.toLowerCase() : relativePath;
}
