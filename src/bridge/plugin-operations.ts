import type { ProjectDocument } from '../model/project/project-document.ts';
import type { HostFailure, HostResult } from './host-result.ts';
import type { Kinds } from './operation.ts';

export interface PluginInfo {
  readonly id: string;
  readonly name: string;
  readonly version: string;
  readonly features: readonly string[];
}

export interface PluginFailure {
  readonly path: string;
  readonly reason: PluginFailureReason;
  readonly id?: string;
  readonly detail?: string;
}

export type PluginFailureReason =
  | 'manifest-invalid'
  | 'host-api-mismatch'
  | 'load-failed'
  | 'signature-missing'
  | 'signature-invalid'
  | 'activate-failed';

export interface PluginList {
  readonly plugins: readonly PluginInfo[];
  readonly failures: readonly PluginFailure[];
}

/** The plug-in that converts the projects of AppWizard. */
export const appWizardPluginId = 'appwizard';

export type AppWizardFolderResult =
  | { readonly success: true; readonly folder: string; readonly projectFiles: readonly string[] }
  /** 'no-project' comes with the folder that was searched. */
  | (HostFailure & { readonly folder?: string });

/** What a conversion would find and bring. */
export interface AppWizardPrecheck {
  readonly projectFile: string;
  readonly suggestedName: string;
  /** The version of AppWizard. */
  readonly lastSavedWith?: string;
  readonly display: {
    readonly width: number;
    readonly height: number;
    readonly colorDepth: number;
  };
  readonly stats: {
    readonly screens: number;
    readonly widgets: number;
    readonly interactions: number;
    readonly timers: number;
  };
  readonly resources: {
    readonly images: number;
    readonly videos: number;
    readonly fonts: number;
  };
  readonly inventory: AppWizardInventory;
  readonly coverage: ConversionCoverage;
  readonly warnings: readonly string[];
}

/** The files of the source project, counted by what becomes of them. */
export interface AppWizardInventory {
  readonly total: number;
  readonly converted: number;
  readonly reference: number;
  readonly manual: number;
  readonly ignored: number;
  readonly unknown: number;
  /** Too many files; only some were counted. */
  readonly truncated: boolean;
}

/** A is converted by rule, B may differ from the original, C needs manual work. */
export type ReportLevel = 'A' | 'B' | 'C';

/** Numbers of findings. */
export type ConversionCoverage = Readonly<Record<ReportLevel | 'total', number>>;

export interface AppWizardImportRequest {
  readonly projectFile: string;
  readonly projectName: string;
  /** The new project's own folder is made in it. */
  readonly parentDir: string;
  readonly lvglVersion: string;
}

export interface ConvertedProject {
  readonly project: ProjectDocument;
  readonly filePath: string;
  readonly projectDir: string;
  readonly reportFile: string;
  readonly coverage?: ConversionCoverage;
}

export interface ImportReport {
  readonly entries: readonly ImportReportEntry[];
  readonly summary: { readonly coverage: { readonly overall: ConversionCoverage } };
}

export interface ImportReportEntry {
  readonly id: string;
  readonly level: ReportLevel;
  readonly category: ReportCategory;
  /** A screen's name; empty for a finding about the whole project. */
  readonly screen: string;
  readonly message: string;
  readonly ruleId: string;
  /** A line of 0 or less and an empty text mean none. */
  readonly sourceRef: { readonly line: number; readonly idString: string };
  /** What to check by hand. */
  readonly verify?: readonly string[];
  readonly target?: { readonly screenId: string; readonly widgetId?: string };
}

export const reportCategories = [
  'widget',
  'property',
  'interaction',
  'resource',
  'code',
  'source',
  'project',
] as const;

export type ReportCategory = (typeof reportCategories)[number];

/** How far the user got with the findings of a report. */
export interface ImportReview {
  readonly schemaVersion: 1;
  readonly doneIds: readonly string[];
  readonly filter: ImportReportFilter;
}

export interface ImportReportFilter {
  readonly levels: readonly ReportLevel[];
  /** Null shows all categories. */
  readonly category: ReportCategory | null;
  /** Null shows all screens, an empty text the findings about the whole project. */
  readonly screen: string | null;
  readonly search: string;
  readonly hideDone: boolean;
}

export interface ExportReviewRequest {
  readonly projectDir: string;
  /** The findings to write, in this order. */
  readonly entryIds: readonly string[];
  readonly doneIds: readonly string[];
}

/** The AppWizard operations are answered by a plug-in; without it they fail. */
export interface PluginOperations {
  /** Answers once all plug-ins were tried. */
  pluginsList(): Promise<PluginList>;
  appWizardSelectFolder(): Promise<AppWizardFolderResult>;
  appWizardSelectFile(): Promise<HostResult<{ filePath: string }>>;
  appWizardPrecheck(request: {
    projectFile: string;
  }): Promise<HostResult<{ data: AppWizardPrecheck }>>;
  appWizardImport(request: AppWizardImportRequest): Promise<HostResult<ConvertedProject>>;
  /** A project that was not converted has neither report nor review. */
  appWizardReadReport(request: {
    projectDir: string;
  }): Promise<HostResult<{ report?: ImportReport; review?: ImportReview }>>;
  appWizardSaveReview(request: { projectDir: string; review: ImportReview }): Promise<HostResult>;
  appWizardExportReview(request: ExportReviewRequest): Promise<HostResult<{ filePath: string }>>;
}

export const pluginOperations: Kinds<PluginOperations> = {
  pluginsList: 'request',
  appWizardSelectFolder: 'request',
  appWizardSelectFile: 'request',
  appWizardPrecheck: 'request',
  appWizardImport: 'request',
  appWizardReadReport: 'request',
  appWizardSaveReview: 'request',
  appWizardExportReview: 'request',
};
