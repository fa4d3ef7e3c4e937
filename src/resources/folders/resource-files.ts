import { mkdir } from 'node:fs/promises';
import { join } from 'node:path';
import type { HostResult } from '../../bridge/host-result.ts';
import type {
  CreateFolderRequest,
  ResourceFolderRequest,
  ResourceImportRequest,
  ResourceImportResult,
  ResourcePathRequest,
} from '../../bridge/image-operations.ts';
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
  return {
    rootOf,

    list: ({ projectDir, relativeFolder }: ResourceFolderRequest) =>
      listResourceFolder(rootOf(projectDir), relativeFolder, extensions),

    count: async ({ projectDir }: { readonly projectDir: string }) => ({
      count: await countResourceFiles(rootOf(projectDir), extensions),
    }),

    createFolder: ({ projectDir, relativeFolder, name }: CreateFolderRequest) =>
      createResourceFolder(rootOf(projectDir), relativeFolder, name),

    async import(request: ResourceImportRequest): Promise<ResourceImportResult> {
      const { projectDir, sourcePath, targetFolder, overwrite } = request;
      const extension = fileExtensionOf(sourcePath);
      if (extensions.includes(extension)) {
        return copyIntoResourceFolder(rootOf(projectDir), sourcePath, targetFolder, overwrite);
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
        await mkdir(path, { recursive: true });
        return system.openPath(path);
      });
    },
  };
}
