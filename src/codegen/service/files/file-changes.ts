import { closeSync, mkdirSync, openSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import { dirname } from 'node:path';
import type { GeneratedFile } from '../../../bridge/codegen-operations.ts';
import { replaceFile } from '../../../platform/files/replace-file.ts';
import { resolveInside } from '../../../platform/files/resolve-inside.ts';
import { tryEach } from './try-each.ts';

/** What a generation does to one file. */
export interface FileChange {
  readonly relativePath: string;
  readonly path: string;
  /** Absent for a file that is created. */
  readonly old?: Buffer;
  /** Absent for a file that is removed. */
  readonly content?: string;
}

/** The files that have to be written. Throws before anything is, when one lies outside `root`. */
export function diffFiles(files: readonly GeneratedFile[], root: string): readonly FileChange[] {
  // All at once takes less time than waiting for each of hundreds of small files.
  return files.flatMap(({ relativePath, content }) => {
    const path = resolveInside(root, relativePath);
    const old = readIfPresent(path);
    return old?.equals(Buffer.from(content)) ? [] : { relativePath, path, old, content };
  });
}

/** Writes all files or, when one of them can't be written, leaves every file as it was. */
export async function writeFiles(changes: readonly FileChange[]): Promise<void> {
  const { done, errors } = await tryEach(changes, writeChange);
  if (errors.length === 0) return;
  await tryEach(done, undoChange);
  throw errors[0];
}

async function writeChange(change: FileChange): Promise<void> {
  const { path, old, content = '' } = change;
  assertUntouched(change);
  if (old) return replaceFile(path, content);
  mkdirSync(dirname(path), { recursive: true });
  createFile(path, content);
}

/** Nothing is lost with a new file, so it needn't be on the disk at once. */
function createFile(path: string, content: string): void {
  const file = openSync(path, 'wx');
  try {
    writeFileSync(file, content);
  } catch (error) {
    rmSync(path);
    throw error;
  } finally {
    closeSync(file);
  }
}

/** The user may have saved the file in another program since it was compared and backed up. */
export function assertUntouched({ relativePath, path, old }: FileChange): void {
  const present = readIfPresent(path);
  const isUntouched = old ? present?.equals(old) : !present;
  if (!isUntouched) throw new Error(`${relativePath} was changed while code was generated`);
}

function undoChange({ path, old }: FileChange): Promise<void> {
  return old ? replaceFile(path, old) : rm(path);
}

function readIfPresent(path: string): Buffer | undefined {
  try {
    return readFileSync(path);
  } catch (error) {
    // Any other error could hide a file that somebody needs.
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return undefined;
    throw error;
  }
}
