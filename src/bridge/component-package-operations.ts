import type { ComponentDef } from '../model/components/component-def.ts';
import type { ImageSettings } from '../model/resources/image-settings.ts';
import type { I18nEntry, I18nLanguage } from '../model/texts/i18n-table.ts';
import type { Typography } from '../model/typographies/typography.ts';
import type { HostFailure, HostResult } from './host-result.ts';
import type { Kinds } from './operation.ts';

/** Components with all that they need to work in another project, except the resource files. */
export interface ComponentPackage {
  readonly manifest: PackageManifest;
  readonly components: readonly ComponentDef[];
  readonly typographies: readonly Typography[];
  readonly i18n: PackageTexts;
}

export interface PackageTexts {
  readonly languages: readonly Pick<I18nLanguage, 'code' | 'displayName'>[];
  readonly entries: readonly I18nEntry[];
}

export interface PackageManifest {
  /** 1 is the only version so far; a newer program may have written another. */
  readonly formatVersion: number;
  readonly createdWith?: string;
  readonly createdAt: string;
  readonly source: PackageSource;
  readonly components: readonly PackagedComponent[];
  readonly dependencies: PackageDependencies;
  readonly dropped: DroppedContent;
}

/** The project that the components come from. */
export interface PackageSource {
  readonly projectName: string;
  readonly lvglVersion: string;
  readonly display: { readonly width: number; readonly height: number };
}

export interface PackagedComponent {
  readonly id: string;
  readonly name: string;
  readonly w: number;
  readonly h: number;
  readonly widgetTypes: readonly string[];
}

export interface PackageDependencies {
  readonly images: readonly PackagedImage[];
  readonly fonts: readonly PackagedFont[];
  readonly typographies: readonly string[];
  readonly i18nKeys: readonly string[];
  readonly languages: readonly string[];
  /** Functions that the user wrote and the components call. */
  readonly customFunctions: readonly string[];
}

export interface PackagedImage {
  readonly path: string;
  /** Empty, with a size of 0, when the file was missing at export. */
  readonly sha256: string;
  readonly size: number;
  readonly settings?: Omit<ImageSettings, 'storage'>;
}

export interface PackagedFont {
  readonly path: string;
  /** The package holds the file. */
  readonly bundled: boolean;
  readonly sha256: string;
  readonly size: number;
}

/** What the export left out because it means nothing in another project. */
export interface DroppedContent {
  readonly screenJumpActions: number;
  readonly fontStorageSettings?: number;
}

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
interface MissingResources {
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
