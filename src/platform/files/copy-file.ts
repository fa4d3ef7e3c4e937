import { createReadStream, lstatSync } from 'node:fs';
import { withFileLock } from './file-lock.ts';
import { replaceFile } from './replace-file.ts';

/**
 * Copies a file as a whole: when the disk is full or the program ends, what stood there before still
 * stands. Answers false, and copies nothing, when something stands there that may not be overwritten.
 */
export function copyFileWhole(
  source: string,
  target: string,
  { overwrite = false } = {},
): Promise<boolean> {
  return withFileLock(target, async () => {
    if (!overwrite && lstatSync(target, { throwIfNoEntry: false })) return false;
    await replaceFile(target, chunksOf(source));
    return true;
  });
}

/** Opens the file only when it is read. Videos may be larger than the memory. */
async function* chunksOf(path: string): AsyncGenerator<Uint8Array> {
  yield* createReadStream(path);
}
