import { lstat, readdir, realpath, rmdir } from 'node:fs/promises';
import { join, posix, resolve } from 'node:path';
import type { HostFailure } from '../../bridge/host-result.ts';
import type {
  EmptiedFolder,
  OutsideProject,
  ResourceDeletion,
  ResourcePathRequest,
} from '../../bridge/image-operations.ts';
import { climbsUp } from '../../model/resources/climbs-up.ts';
import { isOutsideDir } from '../../platform/files/is-outside-dir.ts';
import { orFailure } from '../../platform/files/or-failure.ts';
import { removeWhenFree } from '../../platform/files/remove-when-free.ts';
import { findInfo, findInside, notFound, withSlashes } from './resource-paths.ts';

/** Whether a file of this name stands in the lists of its kind. */
export type IsListed = (name: string) => boolean;

export async function deleteResourceFile(
  root: string,
  request: ResourcePathRequest,
): Promise<ResourceDeletion> {
  const found = await findToDelete('file', root, request);
  if (typeof found !== 'string') return found;
  return orFailure(async () => {
    await removeWhenFree(found);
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
  if (typeof found !== 'string') return found;
  return orFailure(async () => {
    if ((await lstat(found)).isSymbolicLink()) {
      await removeWhenFree(found);
      return { success: true };
    }
    const others = await deleteListed(found, isListed);
    return others.length > 0 ? { success: true, others } : { success: true };
  });
}

/**
 * The absolute path, or why nothing is deleted there. A project may share its resources through a
 * link, and whoever has them outside would miss them.
 */
async function findToDelete(
  kind: 'file' | 'folder',
  root: string,
  { projectDir, relativePath }: ResourcePathRequest,
): Promise<string | HostFailure | OutsideProject> {
  if (climbsUp(relativePath)) return notFound(kind, relativePath);
  const place = await realpath(join(root, withSlashes(relativePath))).catch(() => undefined);
  if (place !== undefined && isOutsideDir(await realpath(projectDir), place)) {
    return { success: false, error: `outside the project: ${place}`, outsidePath: place };
  }
  const path = findInside(root, relativePath);
  const info = path && path !== resolve(root) ? await findInfo(path) : undefined;
  return path && info?.isDirectory() === (kind === 'folder') ? path : notFound(kind, relativePath);
}

/** Answers the other files, by their paths in the folder. Without any the folder goes as well. */
async function deleteListed(folder: string, isListed: IsListed): Promise<readonly string[]> {
  const others: string[] = [];
  const systemFiles: string[] = [];
  for (const entry of await readdir(folder, { withFileTypes: true })) {
    const { name } = entry;
    const path = join(folder, name);
    if (entry.isFile() && isListed(name)) {
      await removeWhenFree(path);
    } else if (entry.isFile() && systemFile.test(name)) {
      systemFiles.push(path);
    } else if (entry.isDirectory() && !name.startsWith('.')) {
      const below = await deleteListed(path, isListed);
      others.push(...below.map((other) => posix.join(name, other)));
    } else {
      others.push(name);
    }
  }
  if (others.length > 0) return others;
  for (const path of systemFiles) await removeWhenFree(path);
  await rmdir(folder);
  return [];
}

/** What Windows, macOS and Linux leave in each folder that somebody looks at. */
const systemFile = /^(thumbs\.db|desktop\.ini|\.ds_store|\._.*|\.directory)$/i;
