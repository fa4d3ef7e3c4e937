import {
  closeSync,
  existsSync,
  lstatSync,
  mkdirSync,
  openSync,
  readFileSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { rm } from 'node:fs/promises';
import { dirname, relative, resolve } from 'node:path';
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
  const folders = new Set<string>();
  // In one go, as waiting for hundreds of small files takes longer than reading them.
  return files.flatMap(({ relativePath, content }) => {
    const path = resolve(root, relativePath);
    const folder = dirname(path);
    // Each folder once: to search a path for links takes longer than to read the file.
    if (!folders.has(folder)) resolveInside(root, relative(root, folder));
    folders.add(folder);
    const entry = lstatSync(path, { throwIfNoEntry: false });
    if (entry && !entry.isFile()) resolveInside(root, relativePath);
    const old = entry && readFileSync(path);
    if (!old) return { relativePath, path, content };
    if (isSameText(old, Buffer.from(content))) return [];
    return { relativePath, path, old, content: withLineEndsOf(old, content) };
  });
}

/** Git for Windows gives the lines of a text other ends, which is nobody's edit. */
export const isSameText = (a: Buffer, b: Buffer): boolean =>
  a.equals(b) || withLineFeeds(a) === withLineFeeds(b);

export const withLineFeeds = (text: Buffer): string =>
  text.toString('latin1').replaceAll('\r\n', '\n');

/**
 * A text with the line ends of the one that it replaces. Generated code mixes both kinds; in a file
 * that Git has given one of them, each line with the other would count as changed.
 */
function withLineEndsOf(old: Buffer, content: string): string {
  const hasCrLf = old.includes('\r\n');
  const hasLf = /(?<!\r)\n/.test(old.toString('latin1'));
  if (hasCrLf === hasLf) return content;
  const text = content.replaceAll('\r\n', '\n');
  return hasCrLf ? text.replaceAll('\n', '\r\n') : text;
}

/** Writes all files or, when one of them can't be written, leaves every file as it was. */
export async function writeFiles(changes: readonly FileChange[]): Promise<void> {
  for (const folder of new Set(changes.map(({ path }) => dirname(path)))) {
    mkdirSync(folder, { recursive: true });
  }
  const { done, errors } = await tryEach(changes, writeChange);
  if (errors.length === 0) return;
  await tryEach(done, undoChange);
  throw errors[0];
}

async function writeChange(change: FileChange): Promise<void> {
  const { path, old, content = '' } = change;
  if (!old) return createFile(path, content);
  assertUntouched(change);
  await replaceFile(path, content);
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
  if (old && existsSync(path) && readFileSync(path).equals(old)) return;
  throw new Error(`${relativePath} was changed while code was generated`);
}

function undoChange({ path, old }: FileChange): Promise<void> {
  return old ? replaceFile(path, old) : rm(path);
}
