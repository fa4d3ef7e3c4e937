import type { PackageInspection } from '../../../bridge/component-package-operations.ts';
import type { ComponentDef } from '../../../model/components/component-def.ts';
import { listDesignDocuments } from '../../../model/components/component-documents.ts';
import { resolveLvglVersion } from '../../../model/lvgl/versions.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { ImageSettingsMap } from '../../../model/resources/image-settings.ts';
import type { I18nEntry } from '../../../model/texts/i18n-table.ts';
import { withDefaultTypography } from '../../../model/typographies/default-typography.ts';
import type { Typography } from '../../../model/typographies/typography.ts';
import { getWidgetRegistry } from '../../../model/widgets/widget-catalogue.ts';
import { collectWidgetIds } from '../../../model/widgets/widget-tree.ts';
import { collectWidgetTypes } from './tree-contents.ts';

/** What a project has that a package can meet. */
export interface ImportContext {
  readonly lvglVersion: string;
  /** Types in the package that the project's LVGL doesn't have. */
  readonly unavailableWidgetTypes: readonly string[];
  readonly display: { readonly width: number; readonly height: number };
  readonly existingComponents: readonly ComponentDef[];
  readonly existingWidgetIds: ReadonlySet<string>;
  readonly images: ExistingFiles;
  readonly fonts: ExistingFiles;
  /** The images and fonts that the package really holds. */
  readonly presentImages: readonly string[];
  readonly packagedFonts: readonly string[];
  readonly existingImageReferenceNames: readonly string[];
  readonly existingTypographies: readonly Typography[];
  readonly i18n: ImportLanguages;
}

/** Files as the project writes their paths; the package may write them in another letter case. */
export interface ExistingFiles {
  readonly paths: readonly string[];
  readonly hashes: ReadonlyMap<string, string>;
}

export interface ImportLanguages {
  /** The project has texts in several languages, or could have. */
  readonly enabled: boolean;
  readonly languages: readonly string[];
  /** By key. */
  readonly texts: ReadonlyMap<string, I18nEntry['values']>;
}

export function buildImportContext(
  project: ProjectDocument,
  inspected: PackageInspection,
  imageSettings: ImageSettingsMap,
): ImportContext {
  const { display, components = [], assets, settings, i18n } = project;
  const { id: lvglVersion } = resolveLvglVersion(project.lvglVersion);
  const registry = getWidgetRegistry(lvglVersion);
  const widgets = inspected.content.components.flatMap((component) => component.widgets);
  const { languages = [], entries = [] } = i18n ?? {};
  return {
    lvglVersion,
    unavailableWidgetTypes: collectWidgetTypes(widgets).filter(
      (type) => !registry.findByType(type),
    ),
    display: { width: display.width, height: display.height },
    existingComponents: components,
    existingWidgetIds: collectWidgetIds(
      listDesignDocuments(project).flatMap((document) => document.widgets),
    ),
    images: existingFiles(assets.images, inspected.targetImageHashes),
    fonts: existingFiles(assets.fonts, inspected.targetFontHashes),
    presentImages: inspected.presentImages,
    packagedFonts: inspected.presentFonts,
    existingImageReferenceNames: Object.values(imageSettings).flatMap(
      ({ referenceName }) => referenceName?.trim() || [],
    ),
    existingTypographies: withDefaultTypography(project.typographies),
    i18n: {
      enabled: settings?.useMultiLanguage === true && languages.length > 0,
      languages: languages.map(({ code }) => code),
      texts: new Map(entries.map(({ key, values }) => [key, values])),
    },
  };
}

/** Files may lie in the project's folder without being in its lists. */
function existingFiles(
  listed: readonly string[],
  found: Readonly<Record<string, string>>,
): ExistingFiles {
  const paths = [...listed];
  const hashes = new Map<string, string>();
  for (const [path, hash] of Object.entries(found)) {
    const known = findPath(paths, path);
    if (!known) paths.push(path);
    hashes.set(known ?? path, hash);
  }
  return { paths, hashes };
}

/** Windows takes paths that differ only in case for the same file. */
export function findPath(paths: readonly string[], path: string): string | undefined {
  return paths.find((known) => known.toLowerCase() === path.toLowerCase());
}
