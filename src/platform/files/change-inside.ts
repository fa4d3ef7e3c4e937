import { mkdir, stat } from 'node:fs/promises';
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
  await makeFolderInside(root, dirname(target));
  await replaceFile(target, data);
}

/** Makes a folder and those above it, but never the root. */
export async function makeFolderInside(root: string, path: string): Promise<void> {
  await assertNotMoved(root);
  await mkdir(resolve(root, path), { recursive: true });
}

/**
 * Throws for a folder that isn't there. Were it made anew where a project lay before the user moved
 * it, it would take the work that belongs to the moved one.
 */
export async function assertNotMoved(root: string): Promise<void> {
  await stat(root);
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
