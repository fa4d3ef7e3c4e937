import type { FontMeta } from '../model/resources/font-meta.ts';
import type { HostFailure, HostResult } from './host-result.ts';
import type {
  EmptiedFolder,
  MultiSourceChoice,
  ResourceDeletion,
  ResourceImportResult,
  ResourceListing,
  ResourcePathRequest,
  SourceChoice,
} from './image-operations.ts';
import type { Kinds } from './operation.ts';

export interface FontListRequest {
  readonly projectDir: string;
  /** Lists emWin bitmap fonts too. */
  readonly includePrebuilt?: boolean;
}

/** What to do with a different font that has the same file name; without either it is a conflict. */
interface FontConflictOptions {
  readonly overwrite?: boolean;
  readonly renameOnConflict?: boolean;
}

export interface FontImportRequest extends FontConflictOptions {
  readonly projectDir: string;
  readonly sourcePath: string;
}

export interface SystemFontImportRequest extends FontConflictOptions {
  readonly projectDir: string;
  readonly filePath: string;
}

export interface FontGenerateRequest {
  readonly projectDir: string;
  /** A font path of the project, or a "preset:" font. */
  readonly relativePath: string;
  /** In pixels. */
  readonly size: number;
  /** Bits per pixel; absent means 4. */
  readonly bpp?: number;
  /** The characters to include; blank or absent means printable ASCII. */
  readonly symbols?: string;
  /** A second font, for the characters of `symbols` that the first one lacks. Others follow it. */
  readonly cjkFallbackFont?: string;
  /** Ends the C name. */
  readonly variantTag?: string;
  /** The header that the C file includes; absent means "lvgl.h". */
  readonly lvInclude?: string;
}

export interface FontMetricsRequest {
  readonly projectDir: string;
  readonly fontValue: string;
  readonly size: number;
  readonly variantTag?: string;
  /** The product draws the font file itself. */
  readonly isVector?: boolean;
}

/** Empty for a font that was never generated. */
export type FontMetrics =
  | { readonly lineHeight: number; readonly baseLine: number }
  | { readonly lineHeight?: undefined; readonly baseLine?: undefined };

export interface SystemFontInfo {
  /** The file name without its extension when the font has no name. */
  readonly familyName: string;
  readonly styleName: string;
  readonly filePath: string;
  readonly fileName: string;
  readonly fileSize: number;
  readonly hasCjk: boolean;
  /** A font collection: it can be listed, not imported. */
  readonly unsupported: boolean;
}

export interface FontSubsetRequest {
  readonly sourcePath: string;
  /** The characters to keep. */
  readonly chars: string;
}

export type FontSubsetResult =
  | {
      readonly success: true;
      readonly filePath: string;
      /** In bytes, like `subsetSize`. */
      readonly originalSize: number;
      readonly subsetSize: number;
      readonly missingChars: string;
    }
  | { readonly success: false; readonly canceled: true }
  | (HostFailure & { readonly missingChars?: string });

export interface FontOperations {
  /** The top level of the font folder. */
  fontList(request: FontListRequest): Promise<ResourceListing>;
  /** With all sub-folders. */
  fontCount(request: { projectDir: string }): Promise<{ count: number }>;
  fontOpenFolder(request: { projectDir: string }): Promise<HostResult>;
  fontImport(request: FontImportRequest): Promise<ResourceImportResult>;
  fontGenerate(
    request: FontGenerateRequest,
  ): Promise<HostResult<{ cFileName: string; relativePath: string }>>;
  /**
   * A preset goes before a path. With `chars` the font has only these: whole, a Chinese one has
   * megabytes. The URL is empty when the font can't be read.
   */
  fontGetDataUrl(request: { presetValue?: string; filePath?: string; chars?: string }): Promise<{
    dataUrl: string;
  }>;
  fontGetMetrics(request: FontMetricsRequest): Promise<FontMetrics>;
  /** The host remembers the list until a refresh. */
  fontListSystem(request: { refresh?: boolean }): Promise<{
    fonts: readonly SystemFontInfo[];
    error?: string;
  }>;
  fontImportSystem(request: SystemFontImportRequest): Promise<ResourceImportResult>;
  /** By the font's path below assets/fonts. */
  fontGetMeta(request: {
    projectDir: string;
  }): Promise<HostResult<{ meta: Readonly<Record<string, FontMeta>> }>>;
  fontDelete(request: ResourcePathRequest): Promise<ResourceDeletion>;
  fontDeleteFolder(request: ResourcePathRequest): Promise<ResourceDeletion<EmptiedFolder>>;
  fontSelectSource(): Promise<SourceChoice>;
  fontMultiSelectSource(): Promise<MultiSourceChoice>;
  fontImportCharsetTxt(): Promise<HostResult<{ content: string; suspectedBadEncoding: boolean }>>;
  fontExportCharsetTxt(request: { content: string }): Promise<HostResult<{ filePath: string }>>;
  fontSubsetExport(request: FontSubsetRequest): Promise<FontSubsetResult>;
}

export const fontOperations: Kinds<FontOperations> = {
  fontList: 'request',
  fontCount: 'request',
  fontOpenFolder: 'request',
  fontImport: 'request',
  fontGenerate: 'request',
  fontGetDataUrl: 'request',
  fontGetMetrics: 'request',
  fontListSystem: 'request',
  fontImportSystem: 'request',
  fontGetMeta: 'request',
  fontDelete: 'request',
  fontDeleteFolder: 'request',
  fontSelectSource: 'request',
  fontMultiSelectSource: 'request',
  fontImportCharsetTxt: 'request',
  fontExportCharsetTxt: 'request',
  fontSubsetExport: 'request',
};
