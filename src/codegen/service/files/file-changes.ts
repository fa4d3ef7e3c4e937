import { mkdir, readFile, rm } from 'node:fs/promises';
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
export async function diffFiles(
  files: readonly GeneratedFile[],
  root: string,
): Promise<readonly FileChange[]> {
  const changes: FileChange[] = [];
  for (const { relativePath, content } of files) {
    const path = resolveInside(root, relativePath);
    const old = await readIfPresent(path);
    if (!old?.equals(Buffer.from(content))) changes.push({ relativePath, path, old, content });
  }
  return changes;
}

/** Writes all files or, when one of them can't be written, leaves every file as it was. */
export async function writeFiles(changes: readonly FileChange[]): Promise<void> {
  const { done, errors } = await tryEach(changes, writeChange);
  if (errors.length === 0) return;
  await tryEach(done, undoChange);
  throw errors[0];
}

async function writeChange(change: FileChange): Promise<void> {
  await mkdir(dirname(change.path), { recursive: true });
  await assertUntouched(change);
  await replaceFile(change.path, change.content ?? '');
}

/** The user may have saved the file in another program since it was compared and backed up. */
export async function assertUntouched({ relativePath, path, old }: FileChange): Promise<void> {
  const present = await readIfPresent(path);
  const isUntouched = old ? present?.equals(old) : !present;
  if (!isUntouched) throw new Error(`${relativePath} was changed while code was generated`);
}

function undoChange({ path, old }: FileChange): Promise<void> {
  return old ? replaceFile(path, old) : rm(path);
}

async function readIfPresent(path: string): Promise<Buffer | undefined> {
  try {
    return await readFile(path);
  } catch (error) {
    // Any other error could hide a file that somebody needs.
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return undefined;
    throw error;
  }
}
