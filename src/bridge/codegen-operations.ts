import type { GenerationStrategy, ProjectDocument } from '../model/project/project-document.ts';
import type { HostResult } from './host-result.ts';
import type { LogMessage } from './log-operations.ts';
import type { Kinds, Unsubscribe } from './operation.ts';

export interface CodegenRequest {
  readonly project: ProjectDocument;
  /** The folder of the project file. */
  readonly projectDir: string;
  /** Receives the files; the project folder when absent. */
  readonly outputDir?: string;
  /** Shown when the generated program starts. */
  readonly initialLanguage?: string;
  /** Also builds the preview library, and tolerates conflicts of names. */
  readonly emitPreviewHost?: boolean;
  readonly previewOptions?: { readonly skipFonts?: boolean; readonly screenName?: string };
}

export interface GeneratedFile {
  /** Forward slashes, relative to the output folder. */
  readonly relativePath: string;
  readonly content: string;
  /** A file that stays on disk: its size in bytes, with an empty content. */
  readonly deferredSize?: number;
  readonly binary?: boolean;
}

export type CodegenResult =
  | {
      readonly success: true;
      readonly files: readonly GeneratedFile[];
      /** Only when the files went into the project folder. */
      readonly report?: RegenReport;
      readonly fontErrors: readonly string[];
      readonly imageErrors?: readonly string[];
      /** What the code lacks of the design. The log tells the user. */
      readonly warnings?: readonly LogMessage[];
      readonly imageVariantMacros?: readonly ImageVariantMacro[];
    }
  | { readonly success: false; readonly files: readonly []; readonly error: string };

export interface RegenReport {
  readonly created: readonly string[];
  readonly updated: readonly UpdatedFile[];
  readonly unchanged: number;
  readonly removed: readonly string[];
  readonly preservedCustom: readonly string[];
  readonly createdCustom: readonly string[];
  readonly modifiedByUser: readonly string[];
  /** Relative to the project folder. */
  readonly backupDir?: string;
}

export interface UpdatedFile {
  readonly relativePath: string;
  readonly linesAdded: number;
  readonly linesRemoved: number;
}

/** The address macro that one size variant of an image needs. */
export interface ImageVariantMacro {
  readonly ref: string;
  readonly variant: string;
  readonly name: string;
}

export interface FileDiffEntry {
  readonly relativePath: string;
  readonly status: 'created' | 'updated' | 'removed';
  readonly oldContent?: string;
  readonly newContent?: string;
  /** Too large to carry its contents. */
  readonly omitted?: boolean;
}

export interface CodeDiffRun {
  /** Counts up from 1 while the host runs. */
  readonly id: number;
  readonly generatedAt: number;
  readonly files: readonly FileDiffEntry[];
}

export interface ChangePlan {
  readonly success: boolean;
  readonly files: readonly FileDiffEntry[];
  readonly modifiedByUser: readonly string[];
  readonly error?: string;
}

/** Animated GIFs need more memory than LVGL has to spare. */
export interface GifMemoryWarning {
  readonly requiredKb: number;
  readonly budgetKb: number;
  readonly widgets: readonly {
    readonly screenName: string;
    readonly widgetVarName: string;
    readonly estimatedKb: number;
  }[];
}

/** The design comes close to the memory that LVGL has, or goes beyond it. */
export interface HeapWarning {
  readonly requiredKb: number;
  readonly budgetKb: number;
  readonly strategy: GenerationStrategy;
  /**
   * The screens that exist at the same time, largest first. Behind them, what needs memory besides:
   * LVGL itself, the largest layer, and images that are unpacked to be drawn.
   */
  readonly screens: readonly { readonly screenName: string; readonly estimatedKb: number }[];
}

export interface SaveCustomFileRequest {
  readonly projectDir: string;
  readonly relativePath: string;
  readonly content: string;
  /** The text that this one replaces. Another one is left alone: the answer is `changedOnDisk`. */
  readonly replaced?: string;
}

export interface CodegenOperations {
  codegenCheckGifMemory(
    request: CodegenRequest,
  ): Promise<{ warning: GifMemoryWarning | null; heapWarning: HeapWarning | null }>;
  codegenGenerate(request: CodegenRequest): Promise<CodegenResult>;
  codegenPlanChanges(request: CodegenRequest): Promise<ChangePlan>;
  codegenPreview(request: CodegenRequest): Promise<readonly GeneratedFile[]>;
  codegenReadGeneratedFile(projectDir: string, relativePath: string): Promise<string>;
  /** The user's own files, below custom/. */
  codegenReadCustomFiles(projectDir: string): Promise<readonly GeneratedFile[]>;
  codegenSaveCustomFile(request: SaveCustomFileRequest): Promise<HostResult>;
  codegenWatchCustom(projectDir: string): Promise<HostResult>;
  codegenUnwatchCustom(): Promise<HostResult>;
  onCodegenDiff(listener: (run: CodeDiffRun) => void): Unsubscribe;
  onImageVariantMacros(listener: (macros: readonly ImageVariantMacro[]) => void): Unsubscribe;
  onCustomFilesChanged(listener: () => void): Unsubscribe;
}

export const codegenOperations: Kinds<CodegenOperations> = {
  codegenCheckGifMemory: 'request',
  codegenGenerate: 'request',
  codegenPlanChanges: 'request',
  codegenPreview: 'request',
  codegenReadGeneratedFile: 'request',
  codegenReadCustomFiles: 'request',
  codegenSaveCustomFile: 'request',
  codegenWatchCustom: 'request',
  codegenUnwatchCustom: 'request',
  onCodegenDiff: 'subscription',
  onImageVariantMacros: 'subscription',
  onCustomFilesChanged: 'subscription',
};
