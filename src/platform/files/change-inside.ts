import { mkdir } from 'node:fs/promises';
import { dirname, relative, resolve } from 'node:path';
import { removeWhenFree } from './remove-when-free.ts';
import { replaceFile } from './replace-file.ts';
import { resolveInside } from './resolve-inside.ts';

// What the program changes of its own accord in a project goes through here. The project may come
// from a stranger, and whatever its links lead to outside has to stay as it is.

/** Writes a file as a whole, and makes the folders above it. */
export async function writeInside(
  root: string,
  path: string,
  data: string | Uint8Array,
): Promise<void> {
  const target = resolveInside(root, relative(root, resolve(root, path)));
  await mkdir(dirname(target), { recursive: true });
  await replaceFile(target, data);
}

/** Deletes a file or a folder, if it is there. Of a link only the link goes. */
export async function removeInside(root: string, path: string): Promise<void> {
  await removeWhenFree(resolveEntryInside(root, path));
}

/** Where something itself lies, be it a link out of the folder: it may be deleted, moved or made. */
export function resolveEntryInside(root: string, path: string): string {
  const entry = resolve(root, path);
  resolveInside(root, relative(root, dirname(entry)));
  return entry;
}
