import { mkdir, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { copyFileWhole } from './copy-file.ts';
import { entriesBelow } from './entries-below.ts';
import { sha256OfFile } from './sha256.ts';

/** What a copy lacks, as paths relative to the folder. */
export interface CopyGaps {
  /** Something else stood there already, and stays. */
  readonly taken: readonly string[];
  /** A linked folder may hold half the disk, or this very folder, and a pipe never ends. */
  readonly skipped: readonly string[];
}

/**
 * Adds the files of a folder to another one, which may lie in the first. A link to a file becomes a
 * file: the copy must not change the original's, nor miss it later.
 */
export async function copyFolder(source: string, target: string): Promise<CopyGaps> {
  const taken: string[] = [];
  const skipped: string[] = [];
  for (const { path, kind } of await entriesBelow(source)) {
    const [from, to] = [join(source, path), join(target, path)];
    if (kind === 'folder') await mkdir(to, { recursive: true });
    else if (kind === 'other') skipped.push(path);
    else if (!(await copyFileWhole(from, to)) && !(await areSameFiles(from, to))) taken.push(path);
  }
  return { taken, skipped };
}

async function areSameFiles(a: string, b: string): Promise<boolean> {
  const [one, other] = await Promise.all([stat(a), stat(b).catch(() => undefined)]);
  if (!other?.isFile() || one.size !== other.size) return false;
  const [digest, otherDigest] = await Promise.all([sha256OfFile(a), sha256OfFile(b)]);
  return digest === otherDigest;
}
