/*
 * Lists the calls for a project's videos and the way each one travels. Requests and results are
 * the types of the image operations, so a change to those reaches videos as well.
 */
import type { HostResult } from './host-result.ts';
import type {
  CreateFolderRequest,
  EmptiedFolder,
  MultiSourceChoice,
  ResourceDeletion,
  ResourceFolderRequest,
  ResourceImportRequest,
  ResourceImportResult,
  ResourceListing,
  ResourcePathRequest,
  SourceChoice,
} from './image-operations.ts';
import type { Kinds } from './operation.ts';

export interface VideoOperations {
  videoList(request: ResourceFolderRequest): Promise<ResourceListing>;
  /** With all sub-folders. */
  videoCount(request: { projectDir: string }): Promise<{ count: number }>;
  videoCreateFolder(request: CreateFolderRequest): Promise<HostResult>;
  videoImport(request: ResourceImportRequest): Promise<ResourceImportResult>;
  videoDelete(request: ResourcePathRequest): Promise<ResourceDeletion>;
  /**
   * Takes the same request as the deletion of one video, but its answer is typed with
   * EmptiedFolder too.
   */
  videoDeleteFolder(request: ResourcePathRequest): Promise<ResourceDeletion<EmptiedFolder>>;
  videoOpenFolder(request: ResourceFolderRequest): Promise<HostResult>;
  videoSelectSource(): Promise<SourceChoice>;
  videoMultiSelectSource(): Promise<MultiSourceChoice>;
}

/**
 * Each method above answers with a promise, hence 'request' throughout; in the window operations,
 * methods that return nothing are 'notice'.
 */
export const videoOperations: Kinds<VideoOperations> = {
  videoList: 'request',
  videoCount: 'request',
  videoCreateFolder: 'request',
  videoImport: 'request',
  videoDelete: 'request',
  videoDeleteFolder: 'request',
  videoOpenFolder: 'request',
  videoSelectSource: 'request',
  videoMultiSelectSource: 'request',
};
