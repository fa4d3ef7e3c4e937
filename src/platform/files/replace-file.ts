import { open, realpath, rename, rm, stat, writeFile } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { newId } from '../../base/ids.ts';
import { withFileLock } from './file-lock.ts';
import { removeLeftovers } from './remove-leftovers.ts';

export interface ReplaceFileOptions {
  /** Access rights, such as 0o600 for a secret. Else those of the file that is replaced. */
  readonly mode?: number;
}

type FileData = string | Uint8Array | AsyncIterable<Uint8Array>;

/** Writes a file as a whole: whoever reads it, also after a power cut, finds the old or the new one. */
export async function replaceFile(
  path: string,
  data: FileData,
  options: ReplaceFileOptions = {},
): Promise<void> {
  await withFileLock(path, async () => {
    // A link stays a link: what it points to is replaced.
    const target = await realpath(path).catch(() => path);
    const mode = options.mode ?? (await stat(target).catch(() => undefined))?.mode;
    const temporary = unfinishedPath(target);
    try {
      await writeToDisk(temporary, data, mode);
      await renameWhenFree(temporary, target);
    } catch (error) {
      await rm(temporary, { force: true });
      throw isHeld(error, mode) ? new Error(`EBUSY: in use: ${target}`, { cause: error }) : error;
    }
    await removeUnfinished(target);
  });
}

/** Beside the target, where nobody takes it for the whole. */
export const unfinishedPath = (target: string): string =>
  join(dirname(target), `${unfinishedStart(target)}${newId()}.tmp`);

/** Of a long name only its beginning: file systems allow no more than 255 bytes. */
const unfinishedStart = (target: string): string =>
  `.${[...basename(target)].slice(0, 40).join('')}.`;

/** For a file that a program has open, Windows has the same answer as for one that is read-only. */
const isHeld = (error: unknown, mode = 0): boolean =>
  process.platform === 'win32' &&
  (error as NodeJS.ErrnoException).syscall === 'rename' &&
  (error as NodeJS.ErrnoException).code === 'EPERM' &&
  (mode & 0o200) !== 0;

async function writeToDisk(path: string, data: FileData, mode?: number): Promise<void> {
  const file = await open(path, 'wx', mode);
  try {
    // The mask of this process has taken rights away. Not every file system knows them.
    if (mode !== undefined) await file.chmod(mode).catch(() => {});
    await writeFile(file, data);
    await file.sync();
  } finally {
    await file.close();
  }
}

// On Windows a virus scanner or an indexer holds a file for a moment after it was written.
const retryDelaysMs = [20, 60, 150, 400];
const busyErrors = ['EPERM', 'EBUSY', 'EACCES'];

export async function renameWhenFree(from: string, to: string): Promise<void> {
  for (const delayMs of retryDelaysMs) {
    try {
      return await rename(from, to);
    } catch (error) {
      if (!busyErrors.includes((error as NodeJS.ErrnoException).code ?? '')) throw error;
      await sleep(delayMs);
    }
  }
  await rename(from, to);
}

/**
 * A host that was killed in the middle of a replacement couldn't tidy up. Another one may be about
 * to finish a younger one.
 */
export async function removeUnfinished(target: string, ageMs = 60_000): Promise<void> {
  const start = unfinishedStart(target);
  const isUnfinished = (name: string) =>
    name.startsWith(start) && temporaryEnd.test(name.slice(start.length));
  await removeLeftovers(dirname(target), isUnfinished, ageMs);
}

const temporaryEnd = /^[\da-f-]{36}\.tmp$/;
