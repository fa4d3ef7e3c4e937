/*
 * Creates folders, copies files in and deletes files or folders below a resource root. Each
 * operation first resolves its relative path against that root, and answers with a failure when
 * nothing suitable is found there. Copying and deleting then run inside `orFailure`, which turns
 * errors of the file system into results.
 */
import { mkdir } from 'node:fs/promises';
import { dirname, join, posix, resolve } from 'node:path';
import { fileNameOf } from '../../base/file-name.ts';
import type { HostResult } from '../../bridge/host-result.ts';
import type { ResourceImportResult } from '../../bridge/image-operations.ts';
import { copyFileWhole } from '../../platform/files/copy-file.ts';
import { orFailure } from '../../platform/files/or-failure.ts';
import { removeWhenFree } from '../../platform/files/remove-when-free.ts';
import { isWindowsName } from '../../platform/files/windows-names.ts';
import { findInfo, findInside, nameOnDisk, notFound, withSlashes } from './resource-paths.ts';

export async function createResourceFolder(
  root: string,
  relativeFolder: string,
  name: string,
): Promise<HostResult> {
  const folderName = name.trim();
  if (!isWindowsName(folderName)) {
    return { success: false, error: `invalid folder name: ${name}` };
  }
  const parent = findInside(root, relativeFolder);
  if (!parent) return notFound('folder', relativeFolder);
  const folder = join(parent, folderName);
  // A recursive `mkdir` doesn't complain about a folder that exists, so the conflict has to be
  // found beforehand.
  if (await findInfo(folder)) {
    return { success: false, error: `folder already exists: ${folderName}` };
  }
  await mkdir(folder, { recursive: true });
  return { success: true };
}

/** Another file of the same name is a conflict, unless it may be overwritten. */
export async function copyIntoResourceFolder(
  root: string,
  sourcePath: string,
  targetFolder: string,
  overwrite = false,
): Promise<ResourceImportResult> {
  const name = fileNameOf(sourcePath);
  if (!name) return { success: false, error: `invalid source path: ${sourcePath}` };
  const target = findInside(root, posix.join(withSlashes(targetFolder), name));
  if (!target) return notFound('folder', targetFolder);
  return orFailure(async () => {
    await mkdir(dirname(target), { recursive: true });
    const isCopied = await copyFileWhole(sourcePath, target, { overwrite });
    // No error text comes with a conflict, so the caller can tell it from a failure and try again
    // with `overwrite`.
    if (!isCopied) return { success: false, conflict: true };
    // Where a disk ignores case, writing `logo.png` over `Logo.png` can keep the old spelling, so
    // the name is taken from the disk.
    const storedName = overwrite ? await nameOnDisk(dirname(target), name) : name;
    // The answer is relative and uses forward slashes: `icons` and `a.png` give `icons/a.png`.
    return { success: true, relativePath: posix.join(withSlashes(targetFolder), storedName) };
  });
}

export const deleteResourceFile = (root: string, relativePath: string): Promise<HostResult> =>
  deleteResource('file', root, relativePath);

/** With everything in it. */
export const deleteResourceFolder = (root: string, relativePath: string): Promise<HostResult> =>
  deleteResource('folder', root, relativePath);

async function deleteResource(
  kind: 'file' | 'folder',
  root: string,
  relativePath: string,
): Promise<HostResult> {
  const path = findInside(root, relativePath);
  // The root itself is never looked up, so a request to delete it ends as not found.
  const info = path && path !== resolve(root) ? await findInfo(path) : undefined;
  // Without info the left side is `undefined`, which differs from both `true` and `false`. One
  // comparison thus covers a path that is absent and one of the wrong kind.
  if (!path || info?.isDirectory() !== (kind === 'folder')) return notFound(kind, relativePath);
  return orFailure(async () => {
    await removeWhenFree(path);
    return { success: true };
  });
}
