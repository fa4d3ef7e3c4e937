import type { ProjectDocument } from '../model/project/project-document.ts';
import type { HostResult } from './host-result.ts';
import type { Kinds } from './operation.ts';

export interface ScaffoldRequest {
  /** The folder in which the project's own folder is made. */
  readonly projectPath: string;
  readonly projectName: string;
  readonly projectData: ProjectDocument;
  readonly lvglVersion: string;
  readonly colorDepth: number;
  readonly displayWidth: number;
  readonly displayHeight: number;
  readonly useMultiLanguage: boolean;
  /** A project file whose assets and custom code seed the new project. */
  readonly templateProjectPath?: string;
}

export type OpenProjectResult = HostResult<{
  /** As read; the page repairs it. */
  readonly data: ProjectDocument;
  readonly filePath: string;
  readonly missingBuildFiles: readonly string[];
  readonly recoveredFromAutosave?: true;
  /** Git has merged two saves of it. The file can't be read by others until it is saved again. */
  readonly isMerged?: true;
  /** Holds unsaved changes of an earlier session that nobody was asked about. */
  readonly recoveryCopy?: string;
}>;

export interface OpenProjectOptions {
  /** Asks neither to restore an autosave nor to create build files. */
  readonly skipBuildFileRestore?: boolean;
  /** A new project starts from it. The log doesn't call it opened. */
  readonly isTemplate?: boolean;
}

/** The error of a save that would replace what somebody else has written since the last read. */
export const changedOnDisk = 'changed-on-disk';

export interface RecentProjectEntry {
  readonly name: string;
  readonly filePath: string;
  readonly openedAt: number;
  readonly lvglVersion?: string;
}

export interface ProjectOperations {
  scaffoldProject(
    request: ScaffoldRequest,
  ): Promise<HostResult<{ projectDir: string; filePath: string }>>;
  openProject(): Promise<OpenProjectResult>;
  openProjectFromPath(filePath: string, options?: OpenProjectOptions): Promise<OpenProjectResult>;
  /**
   * Replaces the project file as a whole and stamps `modifiedAt`. A file that somebody else has
   * changed stays, with the error `changedOnDisk`.
   */
  saveProject(project: ProjectDocument, filePath: string): Promise<HostResult>;
  /** Fails with `changedOnDisk` where a save would. */
  checkProjectFile(filePath: string): Promise<HostResult>;
  writeProjectAutosave(project: ProjectDocument, filePath: string): Promise<HostResult>;
  clearProjectAutosave(filePath: string): Promise<HostResult>;
  saveAsProject(project: ProjectDocument): Promise<HostResult<{ filePath: string }>>;
  /** The listed files below assets/images or assets/fonts that no other project beside it names. */
  findUnusedByOtherVersions(
    filePath: string,
    relativePaths: readonly string[],
  ): Promise<HostResult<{ relativePaths: readonly string[] }>>;
  showProjectInFolder(path: string): Promise<HostResult>;
  getRecentProjects(): Promise<readonly RecentProjectEntry[]>;
  clearRecentProjects(): Promise<HostResult>;
  removeRecentProject(filePath: string): Promise<HostResult>;
}

export const projectOperations: Kinds<ProjectOperations> = {
  scaffoldProject: 'request',
  openProject: 'request',
  openProjectFromPath: 'request',
  saveProject: 'request',
  checkProjectFile: 'request',
  writeProjectAutosave: 'request',
  clearProjectAutosave: 'request',
  saveAsProject: 'request',
  findUnusedByOtherVersions: 'request',
  showProjectInFolder: 'request',
  getRecentProjects: 'request',
  clearRecentProjects: 'request',
  removeRecentProject: 'request',
};
