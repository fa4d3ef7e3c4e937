import type { Api } from '../../bridge/api.ts';
import type { HostResult } from '../../bridge/host-result.ts';
import type {
  EmptiedFolder,
  MultiSourceChoice,
  ResourceDeletion,
  ResourceFolderRequest,
  ResourceImportRequest,
  ResourceImportResult,
  ResourceListing,
  ResourcePathRequest,
} from '../../bridge/image-operations.ts';
import type { ProjectAssets } from '../../model/project/project-document.ts';

export type ResourceKind = 'image' | 'font';

interface KindOperations {
  /** Where the project lists them. */
  readonly assets: keyof ProjectAssets;
  list(api: Api, request: ResourceFolderRequest): Promise<ResourceListing>;
  count(api: Api, request: { projectDir: string }): Promise<{ count: number }>;
  selectSources(api: Api): Promise<MultiSourceChoice>;
  importFile(api: Api, request: ResourceImportRequest): Promise<ResourceImportResult>;
  deleteFile(api: Api, request: ResourcePathRequest): Promise<ResourceDeletion>;
  deleteFolder(api: Api, request: ResourcePathRequest): Promise<ResourceDeletion<EmptiedFolder>>;
  openFolder(api: Api, request: ResourceFolderRequest): Promise<HostResult>;
}

/** What the host does with the files of each kind. Fonts all lie in one folder. */
export const resourceKinds: Readonly<Record<ResourceKind, KindOperations>> = {
  image: {
    assets: 'images',
    list: (api, request) => api.imageList(request),
    count: (api, request) => api.imageCount(request),
    selectSources: (api) => api.imageMultiSelectSource(),
    importFile: (api, request) => api.imageImport(request),
    deleteFile: (api, request) => api.imageDelete(request),
    deleteFolder: (api, request) => api.imageDeleteFolder(request),
    openFolder: (api, request) => api.imageOpenFolder(request),
  },
  font: {
    assets: 'fonts',
    list: (api, { projectDir }) => api.fontList({ projectDir }),
    count: (api, request) => api.fontCount(request),
    selectSources: (api) => api.fontMultiSelectSource(),
    importFile: (api, { projectDir, sourcePath, overwrite }) =>
      api.fontImport({ projectDir, sourcePath, overwrite }),
    deleteFile: (api, request) => api.fontDelete(request),
    deleteFolder: (api, request) => api.fontDeleteFolder(request),
    openFolder: (api, { projectDir }) => api.fontOpenFolder({ projectDir }),
  },
};
