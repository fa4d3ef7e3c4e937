import type { Stats } from 'node:fs';
import { readdir, realpath, stat } from 'node:fs/promises';
import { join } from 'node:path';
import type { HostFailure } from '../../bridge/host-result.ts';
import type { OutsideProject } from '../../bridge/image-operations.ts';
import { climbsUp } from '../../model/resources/climbs-up.ts';
import { isOutsideDir } from '../../platform/files/is-outside-dir.ts';
import { resolveInside } from '../../platform/files/resolve-inside.ts';

/** The absolute path of something in a resource folder; nothing for a path that leads out of it. */
export function findInside(root: string, relativePath: string): string | undefined {
  if (climbsUp(relativePath)) return undefined;
  try {
    return resolveInside(root, withSlashes(relativePath));
  } catch {
    return undefined;
  }
}

export const notFound = (kind: 'file' | 'folder', relativePath: string): HostFailure => ({
  success: false,
  error: `${kind} not found: ${relativePath}`,
});

/** Why `findInside` found nothing. A link of the folder may lead out of it. */
export async function whyNotInside(
  root: string,
  relativePath: string,
): Promise<HostFailure | OutsideProject> {
  const place = await findPlace(root, relativePath);
  return place !== undefined && isOutsideDir(await realpath(root), place)
    ? outsideProject(place)
    : notFound('folder', relativePath);
}

/** Where something in a resource folder really lies, whatever links lead there. */
export async function findPlace(root: string, relativePath: string): Promise<string | undefined> {
  if (climbsUp(relativePath)) return undefined;
  return realpath(join(root, withSlashes(relativePath))).catch(() => undefined);
}

export const outsideProject = (place: string): OutsideProject => ({
  success: false,
  error: `outside the project: ${place}`,
  outsidePath: place,
});

export const withSlashes = (path: string): string => path.replaceAll('\\', '/');

/**
 * What lies at a path. Nothing for what isn't there, such as a file that was deleted a moment ago.
 */
export const findInfo = (path: string): Promise<Stats | undefined> =>
  stat(path).catch(() => undefined);

/** The extension of a name in lower case; empty for a name without one. */
export function fileExtensionOf(path: string): string {
  return /\.([A-Za-z0-9]+)$/.exec(path)?.[1]?.toLowerCase() ?? '';
}

/** Windows finds "clip.png" where "Clip.png" lies, and an overwritten file keeps its old name. */
export async function nameOnDisk(folder: string, name: string): Promise<string> {
  const names = await readdir(folder);
  const isSame = (other: string) => other.toLowerCase() === name.toLowerCase();
  return names.includes(name) ? name : (names.find(isSame) ?? name);
}
