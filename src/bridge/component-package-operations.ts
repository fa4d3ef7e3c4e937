import type { ComponentPackage } from '../model/components/component-package.ts';
import type { ImageSettings } from '../model/resources/image-settings.ts';
import type { HostFailure, HostResult } from './host-result.ts';
import type { Kinds } from './operation.ts';

export interface PackageIssue {
  readonly code: PackageIssueCode;
  readonly message: string;
  readonly componentId?: string;
}

export type PackageIssueCode =
  | 'unsupported-format-version'
  | 'no-components'
  | 'manifest-mismatch'
  | 'duplicate-component-id'
  | 'duplicate-component-name'
  | 'invalid-component-name'
  | 'forbidden-widget'
  | 'image-hash-mismatch'
  | 'font-hash-mismatch';

export interface ComponentExportRequest {
  readonly projectDir: string;
  readonly content: ComponentPackage;
  readonly defaultFileName: string;
  /** Absent: the user chooses. */
  readonly savePath?: string;
}

/** Resource files that the project lacks; the package was written without them. */
export interface MissingResources {
  readonly missingImages?: readonly string[];
  readonly missingFonts?: readonly string[];
}

export interface ExportedPackage extends MissingResources {
  readonly filePath: string;
}

export interface ComponentExportManyRequest {
  readonly projectDir: string;
  /** One package each, named without the extension. */
  readonly items: readonly { readonly fileName: string; readonly content: ComponentPackage }[];
  /** Absent: the user chooses. */
  readonly directory?: string;
}

/** A success when at least one package was written. */
export type ComponentExportManyResult =
  (ExportedPackages & { readonly success: true }) | (Partial<ExportedPackages> & HostFailure);

export interface ExportedPackages {
  readonly directory: string;
  readonly files: readonly (ExportedPackage & { readonly fileName: string })[];
  readonly failed?: readonly { readonly fileName: string; readonly error: string }[];
}

/** A package as read, and how its files compare with the project's. */
export interface PackageInspection {
  readonly filePath: string;
  readonly content: ComponentPackage;
  readonly issues: readonly PackageIssue[];
  /** The images that the package really holds. */
  readonly presentImages: readonly string[];
  /** By path, for the images that the project has already. */
  readonly targetImageHashes: Readonly<Record<string, string>>;
  readonly presentFonts: readonly string[];
  readonly targetFontHashes: Readonly<Record<string, string>>;
  readonly packageSha256: string;
}

export interface ComponentImportRequest {
  readonly projectDir: string;
  readonly filePath: string;
  /** From the inspection: a package that changed since then is refused. */
  readonly expectedPackageSha256?: string;
  readonly imageFiles: readonly PackageFileTarget[];
  readonly imageSettings: readonly { readonly path: string; readonly settings: ImageSettings }[];
  readonly fontFiles?: readonly PackageFileTarget[];
}

export interface PackageFileTarget {
  /** In the package. */
  readonly sourcePath: string;
  /** In the project. */
  readonly targetPath: string;
}

export type ComponentImportResult =
  | {
      readonly success: true;
      readonly written: readonly string[];
      /** Images and fonts that the project had already. */
      readonly unchanged: readonly string[];
      readonly writtenFonts?: readonly string[];
    }
  /** `missing` names the files that the package lacks. */
  | (HostFailure & { readonly missing?: readonly string[] });

export interface ComponentPackageOperations {
  componentExport(request: ComponentExportRequest): Promise<HostResult<ExportedPackage>>;
  componentExportMany(request: ComponentExportManyRequest): Promise<ComponentExportManyResult>;
  componentPickPackages(request: {
    projectDir: string;
  }): Promise<HostResult<{ filePaths: readonly string[] }>>;
  /** Without a path the user chooses the package. */
  componentInspectPackage(request: {
    projectDir: string;
    filePath?: string;
  }): Promise<HostResult<PackageInspection>>;
  /** Writes the images and fonts of a package into the project. */
  componentImport(request: ComponentImportRequest): Promise<ComponentImportResult>;
}

export const componentPackageOperations: Kinds<ComponentPackageOperations> = {
  componentExport: 'request',
  componentExportMany: 'request',
  componentPickPackages: 'request',
  componentInspectPackage: 'request',
  componentImport: 'request',
};
