import { existsSync } from 'node:fs';
import { join } from 'node:path';
import type { HostResult } from '../../bridge/host-result.ts';
import type {
  CreateFolderRequest,
  ResourceFolderRequest,
  ResourceImportRequest,
  ResourceImportResult,
  ResourceListing,
  ResourcePathRequest,
} from '../../bridge/image-operations.ts';
import { makeFolderInside } from '../../platform/files/change-inside.ts';
import { orFailure } from '../../platform/files/or-failure.ts';
import type { System } from '../../platform/system/system.ts';
import {
  copyIntoResourceFolder,
  createResourceFolder,
  deleteResourceFile,
  deleteResourceFolder,
} from './change-resources.ts';
import { countResourceFiles, listResourceFolder } from './list-resources.ts';
import { fileExtensionOf, findInside, notFound } from './resource-paths.ts';

export interface ResourceKind {
  readonly name: string;
  /** Below the project's assets. */
  readonly folder: string;
  readonly extensions: readonly string[];
}

/** What can be done with the files of one kind that a project keeps. */
export function resourceFiles({ name, folder, extensions }: ResourceKind) {
  const rootOf = (projectDir: string) => join(projectDir, 'assets', folder);
  const makeRoot = async (projectDir: string) => {
    await makeFolderInside(projectDir, rootOf(projectDir));
    return rootOf(projectDir);
  };
  return {
    rootOf,

    async list({ projectDir, relativeFolder }: ResourceFolderRequest): Promise<ResourceListing> {
      if (!existsSync(projectDir)) return { success: true, folders: [], files: [] };
      return listResourceFolder(rootOf(projectDir), relativeFolder, extensions);
    },

    count: async ({ projectDir }: { readonly projectDir: string }) => ({
      count: await countResourceFiles(rootOf(projectDir), extensions),
    }),

    createFolder: ({ projectDir, relativeFolder, name }: CreateFolderRequest) =>
      orFailure(async () => createResourceFolder(await makeRoot(projectDir), relativeFolder, name)),

    async import(request: ResourceImportRequest): Promise<ResourceImportResult> {
      const { projectDir, sourcePath, targetFolder, overwrite } = request;
      const extension = fileExtensionOf(sourcePath);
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

    deleteFile: ({ projectDir, relativePath }: ResourcePathRequest) =>
      deleteResourceFile(rootOf(projectDir), relativePath),

    deleteFolder: ({ projectDir, relativePath }: ResourcePathRequest) =>
      deleteResourceFolder(rootOf(projectDir), relativePath),

    async openFolder(
      { projectDir, relativeFolder }: ResourceFolderRequest,
      system: System,
    ): Promise<HostResult> {
      const path = findInside(rootOf(projectDir), relativeFolder);
      if (!path) return notFound('folder', relativeFolder);
      return orFailure(async () => {
        await makeFolderInside(projectDir, path);
        return system.openPath(path);
      });
    },
  };
}
