import { lstatSync } from 'node:fs';
import { mkdir, realpath, stat, symlink } from 'node:fs/promises';
import { join } from 'node:path';
import { copyFileWhole } from './copy-file.ts';
import { entriesBelow, type EntryBelow } from './entries-below.ts';
import { isOutsideDir } from './is-outside-dir.ts';
import { sha256OfFile } from './sha256.ts';

/** What a copy lacks, as paths relative to the folder. */
export interface CopyGaps {
  /** Something else stood there already, and stays. */
  readonly taken: readonly string[];
  /** A linked folder may hold half the disk, or this very folder, and a pipe never ends. */
  readonly skipped: readonly string[];
}

type Gap = keyof CopyGaps;

export interface CopyOptions {
  /** Paths are relative to the folder. Without it everything is copied. */
  readonly isWanted?: (path: string) => boolean;
  /** What lies outside the folder isn't copied: the link to it is, with its full path. */
  readonly keepsLinksOut?: boolean;
}

/**
 * Adds the files of a folder to another one, which may lie in the first. A link to a file becomes a
 * file: the copy must not change the original's, nor miss it later.
 */
export async function copyFolder(
  source: string,
  target: string,
  { isWanted, keepsLinksOut = false }: CopyOptions = {},
): Promise<CopyGaps> {
  const realSource = await realpath(source).catch(() => source);
  const gaps: Record<Gap, string[]> = { taken: [], skipped: [] };
  for (const entry of await entriesBelow(source, isWanted)) {
    const gap = await copyEntry(entry);
    if (gap) gaps[gap].push(entry.path);
  }
  return gaps;

  async function copyEntry({ path, kind, isLink }: EntryBelow): Promise<Gap | undefined> {
    const [from, to] = [join(source, path), join(target, path)];
    const place = keepsLinksOut && isLink ? await realpath(from) : undefined;
    if (place !== undefined && isOutsideDir(realSource, place)) return makeLink(place, to, kind);
    if (kind === 'other') return 'skipped';
    if (kind === 'folder') {
      await mkdir(to, { recursive: true });
      return undefined;
    }
    const isCopied = (await copyFileWhole(from, to)) || (await areSameFiles(from, to));
    return isCopied ? undefined : 'taken';
  }
}

/** The files of a copy that are not to be written, as others stand in their places. Copies nothing. */
export async function findTakenFiles(
  source: string,
  target: string,
  isWanted?: CopyOptions['isWanted'],
): Promise<readonly string[]> {
  const taken: string[] = [];
  for (const { path, kind } of await entriesBelow(source, isWanted)) {
    const [from, to] = [join(source, path), join(target, path)];
    if (kind !== 'file' || !lstatSync(to, { throwIfNoEntry: false })) continue;
    if (!(await areSameFiles(from, to))) taken.push(path);
  }
  return taken;
}

/** Answers what the copy lacks if the link can't be made. */
async function makeLink(
  place: string,
  path: string,
  kind: EntryBelow['kind'],
): Promise<Gap | undefined> {
  if (lstatSync(path, { throwIfNoEntry: false })) {
    return (await realpath(path).catch(() => undefined)) === place ? undefined : 'taken';
  }
  try {
    // Windows lets everybody make junctions, but not links to files.
    await symlink(place, path, kind === 'file' ? 'file' : 'junction');
    return undefined;
  } catch {
    return 'skipped';
  }
}

async function areSameFiles(a: string, b: string): Promise<boolean> {
  const [one, other] = await Promise.all([stat(a), stat(b).catch(() => undefined)]);
  if (!other?.isFile() || one.size !== other.size) return false;
  const [digest, otherDigest] = await Promise.all([sha256OfFile(a), sha256OfFile(b)]);
  return digest === otherDigest;
}
