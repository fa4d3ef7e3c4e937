import type { ImageSettings, ImageSettingsMap } from '../model/resources/image-settings.ts';
import type { HostFailure, HostResult } from './host-result.ts';
import type { Kinds } from './operation.ts';

/** One folder level. Folders are relative to the root of their kind of resource; empty is the root. */
export interface ResourceFolderRequest {
  readonly projectDir: string;
  readonly relativeFolder: string;
}

export interface CreateFolderRequest extends ResourceFolderRequest {
  readonly name: string;
}

/** Names one file or folder of a kind of resource. */
export interface ResourcePathRequest {
  readonly projectDir: string;
  readonly relativePath: string;
}

export type ResourceListing =
  | {
      readonly success: true;
      readonly folders: readonly string[];
      /** Newest first. */
      readonly files: readonly ResourceFile[];
    }
  | ((HostFailure | OutsideProject) & {
      readonly folders: readonly [];
      readonly files: readonly [];
    });

export interface ResourceFile {
  readonly name: string;
  /** Forward slashes. */
  readonly relativePath: string;
  readonly absolutePath: string;
  readonly sizeBytes: number;
  readonly mtimeMs: number;
}

export interface ResourceImportRequest {
  readonly projectDir: string;
  readonly sourcePath: string;
  readonly targetFolder: string;
  readonly overwrite?: boolean;
}

export type ResourceImportResult =
  | HostResult<{ readonly relativePath: string }>
  | OutsideProject
  /** Another file has that name; nothing was copied. */
  | { readonly success: false; readonly conflict: true };

export type ResourceDeletion<Data extends object = object> = HostResult<Data> | OutsideProject;

/** The project only has a link to it. Others may need what lies there, and it stays as it is. */
export interface OutsideProject extends HostFailure {
  readonly outsidePath: string;
}

export interface EmptiedFolder {
  /** Files of other kinds. The folder was left for them. */
  readonly others?: readonly string[];
}

/** The error says why the dialog failed. */
export type SourceChoice =
  | { readonly canceled: false; readonly filePath: string }
  | { readonly canceled: true; readonly error?: string };

export type MultiSourceChoice =
  | { readonly canceled: false; readonly filePaths: readonly string[] }
  | { readonly canceled: true; readonly filePaths: readonly []; readonly error?: string };

/** Other files stand where these would be written. None of them was. */
export interface TakenNames {
  readonly success: false;
  readonly conflict: true;
  readonly names: readonly string[];
}

export interface GifFramesImportRequest {
  readonly projectDir: string;
  readonly sourcePath: string;
  readonly targetFolder?: string;
  readonly overwrite?: boolean;
}

export interface ImageConvertRequest {
  readonly projectDir: string;
  readonly relativePath: string;
  readonly exportDir: string;
  readonly exportFormat: 'C' | 'BIN';
  readonly binaryFormat: 'ARGB8565' | 'ARGB8888';
  readonly imageColorFormat: 'TRUE_COLOR_ALPHA' | 'TRUE_COLOR';
  /** Further images that go into the same C file. */
  readonly mergeWith?: readonly string[];
  readonly overwrite?: boolean;
}

export interface ImageSettingsChange {
  readonly relativePath: string;
  /** A field that is there without a value is removed. */
  readonly settings: Partial<ImageSettings>;
}

export interface ImageSettingsRequest {
  readonly projectDir: string;
  /** Written at once, however many there are. */
  readonly changes: readonly ImageSettingsChange[];
}

/** The size is the source image's, not the thumbnail's. */
export type ThumbnailInfo = HostResult<{
  readonly width: number;
  readonly height: number;
  readonly dataUrl: string;
}>;

export interface ImageOperations {
  imageList(request: ResourceFolderRequest): Promise<ResourceListing>;
  /** With all sub-folders. */
  imageCount(request: { projectDir: string }): Promise<{ count: number }>;
  imageCreateFolder(request: CreateFolderRequest): Promise<HostResult>;
  imageImport(request: ResourceImportRequest): Promise<ResourceImportResult>;
  imageImportGifFrames(
    request: GifFramesImportRequest,
  ): Promise<HostResult<{ relativePaths: readonly string[] }> | TakenNames>;
  imageDelete(request: ResourcePathRequest): Promise<ResourceDeletion>;
  imageDeleteFolder(request: ResourcePathRequest): Promise<ResourceDeletion<EmptiedFolder>>;
  imageOpenFolder(request: ResourceFolderRequest): Promise<HostResult>;
  imageConvert(
    request: ImageConvertRequest,
  ): Promise<HostResult<{ fileName: string; filePath: string }> | TakenNames>;
  imageGetSettings(request: {
    projectDir: string;
  }): Promise<HostResult<{ settings: ImageSettingsMap }>>;
  /** Changes one image or many. Answers the settings of all images. */
  imageSetSettings(
    request: ImageSettingsRequest | (ImageSettingsChange & { projectDir: string }),
  ): Promise<HostResult<{ settings: ImageSettingsMap }>>;
  imageGetThumbnailInfo(filePath: string, longestSide: number): Promise<ThumbnailInfo>;
  imageSelectSource(): Promise<SourceChoice>;
  imageMultiSelectSource(): Promise<MultiSourceChoice>;
}

export const imageOperations: Kinds<ImageOperations> = {
  imageList: 'request',
  imageCount: 'request',
  imageCreateFolder: 'request',
  imageImport: 'request',
  imageImportGifFrames: 'request',
  imageDelete: 'request',
  imageDeleteFolder: 'request',
  imageOpenFolder: 'request',
  imageConvert: 'request',
  imageGetSettings: 'request',
  imageSetSettings: 'request',
  imageGetThumbnailInfo: 'request',
  imageSelectSource: 'request',
  imageMultiSelectSource: 'request',
};
