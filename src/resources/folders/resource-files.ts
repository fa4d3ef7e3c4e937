/*
 * Builds the operations on one kind of resource, such as videos, that a project keeps in a folder
 * below its assets. Each operation works out the root from the project folder it is given, so
 * nothing is remembered between calls. Relative paths from a request go through `findInside` or
 * the deletion helpers before the disk is changed. Operations that make folders run within
 * `orFailure`, so that a rejection comes back as a failed result.
 */
import { existsSync } from 'node:fs';
import { mkdir, readdir } from 'node:fs/promises';
import { dirname, join, posix } from 'node:path';
import { errorText } from '../../base/error-text.ts';
import { fileNameOf } from '../../base/file-name.ts';
import type { HostResult } from '../../bridge/host-result.ts';
import type {
  CreateFolderRequest,
  ResourceFile,
  ResourceFolderRequest,
  ResourceImportRequest,
  ResourceImportResult,
  ResourceListing,
  ResourcePathRequest,
} from '../../bridge/image-operations.ts';
import { makeFolderInside } from '../../platform/files/change-inside.ts';
import { copyFileWhole } from '../../platform/files/copy-file.ts';
import { orFailure } from '../../platform/files/or-failure.ts';
import { isWindowsName } from '../../platform/files/windows-names.ts';
import type { System } from '../../platform/system/system.ts';
import { deleteResourceFile, deleteResourceFolder, type IsListed } from './delete-resource.ts';
import {
  fileExtensionOf,
  findInfo,
  findInside,
  nameOnDisk,
  notFound,
  whyNotInside,
  withSlashes,
} from './resource-paths.ts';

export interface ResourceKind {
  readonly name: string;
  /** Below the project's assets. */
  readonly folder: string;
  /**
   * In lower case and without the dot, because they are compared with what `fileExtensionOf`
   * returns: "clip.MP4" gives "mp4".
   */
  readonly extensions: readonly string[];
}

/** What can be done with the files of one kind that a project keeps. */
export function resourceFiles({ name, folder, extensions }: ResourceKind) {
  const rootOf = (projectDir: string) => join(projectDir, 'assets', folder);
  // Listing, counting and deleting a folder share this one rule, so they agree on which files
  // belong to the kind. ".meta.gif" fails it in spite of its extension.
  const isListed: IsListed = (fileName) =>
    isVisible(fileName) && extensions.includes(fileExtensionOf(fileName));
  // Goes through `makeFolderInside` with the project as the limit. When the project folder itself
  // is gone it rejects, and doesn't bring that folder back.
  const makeRoot = async (projectDir: string) => {
    await makeFolderInside(projectDir, rootOf(projectDir));
    return rootOf(projectDir);
  };
  return {
    rootOf,

    async list({ projectDir, relativeFolder }: ResourceFolderRequest): Promise<ResourceListing> {
      // The listing makes missing folders with a recursive `mkdir`, which would also make the
      // project folder again at a place it was moved from. A missing project therefore counts as
      // empty.
      if (!existsSync(projectDir)) return { success: true, folders: [], files: [] };
      return listResourceFolder(rootOf(projectDir), relativeFolder, isListed);
    },

    count: async ({ projectDir }: { readonly projectDir: string }) => ({
      count: await countResourceFiles(rootOf(projectDir), isListed),
    }),

    // `makeRoot` is awaited within the callback, so its rejection is caught by `orFailure` as
    // well.
    createFolder: ({ projectDir, relativeFolder, name }: CreateFolderRequest) =>
      orFailure(async () => createResourceFolder(await makeRoot(projectDir), relativeFolder, name)),

    async import(request: ResourceImportRequest): Promise<ResourceImportResult> {
      const { projectDir, sourcePath, targetFolder, overwrite } = request;
      const extension = fileExtensionOf(sourcePath);
      // Checked before any folder is made, so a refused import leaves the project as it was.
      if (extensions.includes(extension)) {
        return orFailure(async () => {
          const root = await makeRoot(projectDir);
          return copyIntoResourceFolder(root, sourcePath, targetFolder, overwrite);
        });
      }
      const supported = extensions.join(', ');
      return {
        success: false,
        error: `unsupported ${name} format: .${extension} (supported: ${supported})`,
      };
    },

    deleteFile: (request: ResourcePathRequest) =>
      deleteResourceFile(rootOf(request.projectDir), request),

    deleteFolder: (request: ResourcePathRequest) =>
      deleteResourceFolder(rootOf(request.projectDir), request, isListed),

    async openFolder(
      { projectDir, relativeFolder }: ResourceFolderRequest,
      system: System,
    ): Promise<HostResult> {
      const path = findInside(rootOf(projectDir), relativeFolder);
      if (!path) return notFound('folder', relativeFolder);
      return orFailure(async () => {
        // The folder may not exist yet, and there has to be one before the system is asked to open
        // it.
        await makeFolderInside(projectDir, path);
        return system.openPath(path);
      });
    },
  };
}

/** One level of a folder, which is made when it is missing. */
async function listResourceFolder(
  root: string,
  relativeFolder: string,
  isListed: IsListed,
): Promise<ResourceListing> {
  const folder = findInside(root, relativeFolder);
  if (!folder) {
    // When a link leads out of the project, the spread also carries `outsidePath` into the answer.
    return { ...(await whyNotInside(root, relativeFolder)), folders: [], files: [] };
  }
  try {
    await mkdir(folder, { recursive: true });

    const folders: string[] = [];
    const files: ResourceFile[] = [];
    const addEntry = async (name: string) => {
      const absolutePath = join(folder, name);
      // `findInfo` follows links, so a link to a folder is listed as a folder and a link to a file
      // as a file.
      const info = await findInfo(absolutePath);
      if (info?.isDirectory()) folders.push(name);
      if (!info?.isFile() || !isListed(name)) return;
      // The folder may come with backslashes, but the answer has slashes only: "b\deep" and
      // "c.mp4" give "b/deep/c.mp4".
      const relativePath = posix.join(withSlashes(relativeFolder), name);
      const { size: sizeBytes, mtimeMs } = info;
      files.push({ name, relativePath, absolutePath, sizeBytes, mtimeMs });
    };
    await Promise.all((await readdir(folder)).filter(isVisible).map(addEntry));
    folders.sort((a, b) => a.localeCompare(b));
    // With times 5 and 9 the file of time 9 comes first. Files of the same time go by name, so the
    // order stays the same from call to call.
    files.sort((a, b) => b.mtimeMs - a.mtimeMs || a.name.localeCompare(b.name));
    return { success: true, folders, files };
  } catch (error) {
    return { success: false, error: errorText(error), folders: [], files: [] };
  }
}

/** How many files a folder has, with all folders below. What can't be read counts as empty. */
async function countResourceFiles(folder: string, isListed: IsListed): Promise<number> {
  const entries = await readdir(folder, { withFileTypes: true }).catch(() => []);
  const counts = entries
    .filter(({ name }) => isVisible(name))
    .map((entry) => {
      // These entries describe a link itself and not its target, so a link is neither folder nor
      // file here. It adds 0, and a link back to a parent can't make this run forever.
      if (entry.isDirectory()) return countResourceFiles(join(folder, entry.name), isListed);
      return entry.isFile() && isListed(entry.name) ? 1 : 0;
    });
  return (await Promise.all(counts)).reduce((sum, count) => sum + count, 0);
}

/** Whether a name is the user's. Others belong to the tool, such as the settings of the images. */
const isVisible = (name: string) => !name.startsWith('.');

/**
 * Makes one new folder below `relativeFolder`. The name must be a single valid name, and anything
 * already there under it, a file too, is a refusal.
 */
async function createResourceFolder(
  root: string,
  relativeFolder: string,
  name: string,
): Promise<HostResult> {
  // Only the trimmed name is used on the disk, while the error quotes the name as it was typed.
  const folderName = name.trim();
  if (!isWindowsName(folderName)) {
    return { success: false, error: `invalid folder name: ${name}` };
  }
  const parent = findInside(root, relativeFolder);
  if (!parent) return notFound('folder', relativeFolder);
  const folder = join(parent, folderName);
  // A recursive `mkdir` succeeds silently on a folder that exists, so the conflict has to be found
  // beforehand.
  if (await findInfo(folder)) {
    return { success: false, error: `folder already exists: ${folderName}` };
  }
  // Recursive because the parent may be missing as well: "intro" in a new "x" makes both.
  await mkdir(folder, { recursive: true });
  return { success: true };
}

/** Copies a file. Another one of the same name is a conflict, unless it may be overwritten. */
async function copyIntoResourceFolder(
  root: string,
  sourcePath: string,
  targetFolder: string,
  overwrite = false,
): Promise<ResourceImportResult> {
  const name = fileNameOf(sourcePath);
  if (!name) return { success: false, error: `invalid source path: ${sourcePath}` };
  // The folder is checked by itself first, so that the refusal names the folder that was asked for
  // and not the file within it.
  if (!findInside(root, targetFolder)) return whyNotInside(root, targetFolder);
  const relativePath = posix.join(withSlashes(targetFolder), name);
  const target = findInside(root, relativePath);
  // The folder can be fine while the file name in it is a link that leads out. Writing to it would
  // change the file at the other end.
  if (!target) return whyNotInside(root, relativePath);
  return orFailure(async () => {
    await mkdir(dirname(target), { recursive: true });
    const isCopied = await copyFileWhole(sourcePath, target, { overwrite });
    // The copy answers false for a name that is taken, which is a question for the user and not an
    // error, so it has no error text.
    if (!isCopied) return { success: false, conflict: true };
    // Where the disk ignores case, writing "clip.MP4" over "Clip.mp4" keeps the old name, and the
    // answer must carry the name that a listing will show. A file that is new has the name it was
    // given.
    const storedName = overwrite ? await nameOnDisk(dirname(target), name) : name;
    return { success: true, relativePath: posix.join(withSlashes(targetFolder), storedName) };
  });
}
