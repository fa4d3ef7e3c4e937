import { constants } from 'node:fs';
import { lstat, open, readdir, readlink, realpath, rmdir } from 'node:fs/promises';
import { join, posix, resolve } from 'node:path';
import type { HostFailure } from '../../bridge/host-result.ts';
import type {
  EmptiedFolder,
  OutsideProject,
  ResourceDeletion,
  ResourcePathRequest,
} from '../../bridge/image-operations.ts';
import { isOutsideDir } from '../../platform/files/is-outside-dir.ts';
import { orFailure } from '../../platform/files/or-failure.ts';
import { removeWhenFree } from '../../platform/files/remove-when-free.ts';
import { findInfo, findInside, findPlace, notFound, outsideProject } from './resource-paths.ts';

/** Whether a file of this name stands in the lists of its kind. */
export type IsListed = (name: string) => boolean;

export async function deleteResourceFile(
  root: string,
  request: ResourcePathRequest,
): Promise<ResourceDeletion> {
  const found = await findToDelete('file', root, request);
  if ('success' in found) return found;
  return orFailure(async () => {
    await removeWhenFree(found.path);
    return { success: true };
  });
}

/**
 * Deletes the files of a folder, on all levels, that the user sees in its list. What else lies there
 * keeps the folder.
 */
export async function deleteResourceFolder(
  root: string,
  request: ResourcePathRequest,
  isListed: IsListed,
): Promise<ResourceDeletion<EmptiedFolder>> {
  const found = await findToDelete('folder', root, request);
  if ('success' in found) return found;
  const { path, place } = found;
  return orFailure(async () => {
    if ((await lstat(path)).isSymbolicLink()) {
      await removeWhenFree(path);
      return { success: true };
    }
    const others = await deleteListed(place, isListed);
    return others.length > 0 ? { success: true, others } : { success: true };
  });
}

interface Found {
  readonly path: string;
  /** The same without links. */
  readonly place: string;
}

/**
 * What is to be deleted, or why nothing is. A project may share its resources through a link, and
 * whoever has them outside would miss them.
 */
async function findToDelete(
  kind: 'file' | 'folder',
  root: string,
  { projectDir, relativePath }: ResourcePathRequest,
): Promise<Found | HostFailure | OutsideProject> {
  const place = await findPlace(root, relativePath);
  if (place !== undefined && isOutsideDir(await realpath(projectDir), place)) {
    return outsideProject(place);
  }
  const path = findInside(root, relativePath);
  const info = path && path !== resolve(root) ? await findInfo(path) : undefined;
  return path && place !== undefined && info?.isDirectory() === (kind === 'folder')
    ? { path, place }
    : notFound(kind, relativePath);
}

/**
 * Answers the other files, by their paths in the folder, which is given without links. When there are
 * none, the folder goes as well.
 */
async function deleteListed(folder: string, isListed: IsListed): Promise<readonly string[]> {
  const kept = await holdFolder(folder, async (held) => {
    const others: string[] = [];
    const systemFiles: string[] = [];
    for (const entry of await readdir(held, { withFileTypes: true })) {
      const { name } = entry;
      if (entry.isFile() && isListed(name)) {
        await removeWhenFree(join(held, name));
      } else if (entry.isFile() && systemFile.test(name)) {
        systemFiles.push(name);
      } else if (entry.isDirectory() && !name.startsWith('.')) {
        const below = await deleteListed(join(folder, name), isListed);
        others.push(...below.map((other) => posix.join(name, other)));
      } else {
        others.push(name);
      }
    }
    if (others.length === 0) {
      for (const name of systemFiles) await removeWhenFree(join(held, name));
    }
    return others;
  });
  if (kept.length === 0) await rmdir(folder);
  return kept;
}

/**
 * Gives a path that stays with the folder. Others may work there as well, and when one of them puts a
 * link in its place, files of the same names would go where that leads. Only Linux has such paths.
 */
async function holdFolder<Result>(
  folder: string,
  work: (held: string) => Promise<Result>,
): Promise<Result> {
  if (process.platform !== 'linux') return work(folder);
  const handle = await open(folder, constants.O_DIRECTORY);
  try {
    const held = `/proc/self/fd/${handle.fd}`;
    if ((await readlink(held)) !== folder) throw new Error(`moved meanwhile: ${folder}`);
    return await work(held);
  } finally {
    await handle.close();
  }
}

/** What Windows, macOS and Linux leave in each folder that somebody looks at. */
const systemFile = /^(thumbs\.db|desktop\.ini|\.ds_store|\._.*|\.directory)$/i;
