import type { DisplayConfig, ProjectSettings } from '../model/project/project-document.ts';
import type { HostResult } from './host-result.ts';
import type { LogMessage } from './log-operations.ts';
import type { Kinds, Unsubscribe } from './operation.ts';

export interface ExportRequest {
  readonly projectFilePath: string;
  readonly dialogTitle: string;
  /** 'firmware' puts the project into its board's firmware, 'gui' takes the project alone. */
  readonly mode: 'firmware' | 'gui';
  /** An archive, or a folder that opens in the code editor. */
  readonly target: 'zip' | 'vscode';
  /** A board template's id; firmware needs it. */
  readonly boardId?: string;
  readonly includeSimulatorExe?: boolean;
}

export interface ExportedProject {
  /** The archive or the new folder. */
  readonly filePath: string;
  /** The code editor that was found. */
  readonly editorName?: string;
  /** Folders only. */
  readonly editorLaunched?: boolean;
  /** What the export lacks. */
  readonly warnings?: readonly LogMessage[];
}

export interface ExportProgress {
  readonly stage: ExportStage;
  /** A whole number that never goes down during one export. */
  readonly percent: number;
}

export type ExportStage = 'verify' | 'extract' | 'sync' | 'lvgl' | 'convert' | 'compress' | 'copy';

export interface ExportPropertiesRequest {
  readonly projectName: string;
  readonly dialogTitle: string;
  readonly defaultFileName: string;
  readonly data: ProjectPropertiesDocument;
}

/** A summary of the project for other tools. */
export interface ProjectPropertiesDocument {
  readonly schema: 'tarnwick.project-properties';
  readonly version: 1;
  readonly exportedAt: string;
  readonly project: {
    readonly name: string;
    readonly filePath: string | null;
    readonly projectDirectory: string;
    readonly lvglVersion?: string;
    readonly createdAt: string;
    readonly modifiedAt: string;
    readonly createdWithVersion: string;
  };
  readonly display: DisplayConfig & { readonly resolution: string };
  readonly target: { readonly operatingSystem: 'Windows' };
  readonly screens: readonly {
    readonly id: string;
    readonly name: string;
    /** Top-level widgets only. */
    readonly widgetCount: number;
  }[];
  readonly assets: {
    readonly fontCount: number;
    readonly imageCount: number;
    readonly fonts: readonly string[];
    readonly images: readonly string[];
  };
  readonly settings?: ProjectSettings;
}

export type CodeEditorAnswer =
  | { readonly found: true; readonly editor: { readonly id: string; readonly name: string } }
  | { readonly found: false };

export interface ProjectExportOperations {
  exportProject(request: ExportRequest): Promise<HostResult<ExportedProject>>;
  detectCodeEditor(): Promise<CodeEditorAnswer>;
  onProjectExportProgress(listener: (progress: ExportProgress) => void): Unsubscribe;
  exportProjectProperties(
    request: ExportPropertiesRequest,
  ): Promise<HostResult<{ filePath: string }>>;
}

export const projectExportOperations: Kinds<ProjectExportOperations> = {
  exportProject: 'request',
  detectCodeEditor: 'request',
  onProjectExportProgress: 'subscription',
  exportProjectProperties: 'request',
};
