/*
 * Reads resource files from the disk in two ways: as a listing of one folder level with size and
 * time, or as a number of files at all depths. Both pass over names with a leading dot and choose
 * files by extension. They differ in failure: the listing turns it into a result with an error
 * text, while the count takes an unreadable folder as empty.
 */
import { mkdir, readdir } from 'node:fs/promises';
import { join, posix } from 'node:path';
import { errorText } from '../../base/error-text.ts';
import type { ResourceFile, ResourceListing } from '../../bridge/image-operations.ts';
import { fileExtensionOf, findInfo, findInside, notFound, withSlashes } from './resource-paths.ts';

/** One level of a folder, which is made when it is missing. */
export async function listResourceFolder(
  root: string,
  relativeFolder: string,
  extensions: readonly string[],
): Promise<ResourceListing> {
  const folder = findInside(root, relativeFolder);
  if (!folder) return { ...notFound('folder', relativeFolder), folders: [], files: [] };
  try {
    await mkdir(folder, { recursive: true });

    const folders: string[] = [];
    const files: ResourceFile[] = [];
    const addEntry = async (name: string) => {
      const absolutePath = join(folder, name);
      const info = await findInfo(absolutePath);
      if (info?.isDirectory()) folders.push(name);
      // A name that vanished after `readdir` has no info and drops out here, without failing the
      // whole listing.
      if (!info?.isFile() || !extensions.includes(fileExtensionOf(name))) return;
      const relativePath = posix.join(withSlashes(relativeFolder), name);
      const { size: sizeBytes, mtimeMs } = info;
      files.push({ name, relativePath, absolutePath, sizeBytes, mtimeMs });
    };
    await Promise.all((await readdir(folder)).filter(isVisible).map(addEntry));
    // The lookups run side by side and push as they finish, so the order is arbitrary until it is
    // sorted.
    folders.sort((a, b) => a.localeCompare(b));
    // Newest first; equal times give 0, which hands the decision to the name.
    files.sort((a, b) => b.mtimeMs - a.mtimeMs || a.name.localeCompare(b.name));
    return { success: true, folders, files };
  } catch (error) {
    return { success: false, error: errorText(error), folders: [], files: [] };
  }
}

/** With all folders below. What can't be read counts as empty. */
export async function countResourceFiles(
  folder: string,
  extensions: readonly string[],
): Promise<number> {
  // A missing folder lands in this catch too and counts 0.
  const entries = await readdir(folder, { withFileTypes: true }).catch(() => []);
  const counts = entries
    .filter(({ name }) => isVisible(name))
    .map((entry) => {
      if (entry.isDirectory()) return countResourceFiles(join(folder, entry.name), extensions);
      return entry.isFile() && extensions.includes(fileExtensionOf(entry.name)) ? 1 : 0;
    });
  return (await Promise.all(counts)).reduce((sum, count) => sum + count, 0);
}

/** Other names belong to the tool, such as the settings of the images. */
const isVisible = (name: string) => !name.startsWith('.');
