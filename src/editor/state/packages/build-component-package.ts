/*
 * Gathers chosen components and works out from their widgets what else has to travel: images,
 * fonts, typographies, text keys and custom functions. Screen jumps are taken out first, and the
 * collecting then runs over the remaining trees. The manifest describes the same content that
 * stands beside it, together with counts of what was dropped. Storage settings of fonts and images
 * are cleared, as they belong to the project that is left.
 */
import { ownValue } from '../../../base/own-value.ts';
import type { ComponentDef } from '../../../model/components/component-def.ts';
import type { ComponentPackage } from '../../../model/components/component-package.ts';
import { dropTreeActions } from '../../../model/events/widget-events.ts';
import { resolveLvglVersion } from '../../../model/lvgl/versions.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { collectFontRefs } from '../../../model/resources/font-refs.ts';
import { collectImageRefs } from '../../../model/resources/image-refs.ts';
import type { ImageSettingsMap } from '../../../model/resources/image-settings.ts';
import {
  defaultTypographyId,
  newDefaultTypography,
  withDefaultTypography,
} from '../../../model/typographies/default-typography.ts';
import {
  countStoredFonts,
  hasSameVariants,
  resetFontStorage,
} from '../../../model/typographies/packaged-typography.ts';
import type { Typography } from '../../../model/typographies/typography.ts';
import { toTypographyRef } from '../../../model/typographies/typography-ref.ts';
import type { WidgetTree } from '../../../model/widgets/widget-node.ts';
import { collectTextKeyRefs } from '../text-key-refs.ts';
import {
  collectCustomFunctionUse,
  collectFontFiles,
  collectWidgetTypes,
  sortedSet,
} from './tree-contents.ts';

export interface PackageMeta {
  /** An ISO time. */
  readonly now: string;
  /**
   * The manifest has no such field when this is absent or empty.
   */
  readonly createdWith?: string;
}

/**
 * Some components of a project with the typographies, texts and settings that they need. Nothing
 * when the project has none of them. The host adds the files.
 */
export function buildComponentPackage(
  project: ProjectDocument,
  imageSettings: ImageSettingsMap,
  componentIds: readonly string[],
  { now, createdWith }: PackageMeta,
): ComponentPackage | undefined {
  // The result follows the order of the project, not that of componentIds. Unknown ids are passed
  // over, and an id given twice yields one component.
  const chosen = project.components?.filter(({ id }) => componentIds.includes(id)) ?? [];
  if (chosen.length === 0) return undefined;
  // Has to come before the collecting below, which should see only what is really packaged.
  const pruned = chosen.map(withoutScreenJumps);
  const components = pruned.map(({ component }) => component);
  const widgets = components.flatMap((component) => component.widgets);
  const typographies = usedTypographies(project, widgets);
  // Counted while the storage settings are still there; resetFontStorage clears them in the
  // result.
  const storedFonts = countStoredFonts(typographies);
  const { languages = [], entries = [] } = project.i18n ?? {};
  // Serves the manifest and the filter on entries alike. A key that a widget uses but the table
  // lacks is still listed in the manifest, without an entry to go with it.
  const i18nKeys = collectTextKeyRefs(widgets);
  const { name: projectName } = project.projectInfo;
  const { width, height } = project.display;
  // The manifest gets the id that the version resolves to, not the project's field as written.
  const { id: lvglVersion } = resolveLvglVersion(project.lvglVersion);
  return {
    manifest: {
      formatVersion: 1,
      ...(createdWith && { createdWith }),
      createdAt: now,
      source: { projectName, lvglVersion, display: { width, height } },
      components: components.map(({ id, name, w, h, widgets }) => ({
        ...{ id, name, w, h },
        widgetTypes: collectWidgetTypes(widgets),
      })),
      dependencies: {
        images: collectImageRefs(widgets).map((path) => describeImage(path, imageSettings)),
        fonts: collectFontFiles(collectFontRefs(widgets), typographies).map((path) => ({
          ...{ path, bundled: true },
          ...noFileYet,
        })),
        typographies: sortedSet(typographies.map(({ id }) => id)),
        i18nKeys,
        languages: languages.map(({ code }) => code),
        customFunctions: collectCustomFunctionUse(widgets).customFunctions,
      },
      dropped: {
        screenJumpActions: pruned.reduce((sum, { dropped }) => sum + dropped, 0),
        ...(storedFonts > 0 && { fontStorageSettings: storedFonts }),
      },
    },
    components,
    typographies: typographies.map((typography) => ({
      ...resetFontStorage(typography),
      group: undefined,
    })),
    i18n: {
      languages: languages.map(({ code, displayName }) => ({ code, displayName })),
      entries: entries.filter(({ key }) => i18nKeys.includes(key)),
    },
  };
}

/**
 * No file is read here, so hash and size can't be known yet. The fields are spread into each
 * description, which leaves this object unshared.
 */
const noFileYet = { sha256: '', size: 0 };

/** The screens stay behind. */
function withoutScreenJumps(component: ComponentDef) {
  // The number of dropped actions is handed back too, because the manifest sums it over the
  // components: 2 from one and 1 from another give 3.
  const { widgets, dropped } = dropTreeActions(
    component.widgets,
    ({ type }) => type === 'screen-jump',
  );
  return { component: { ...component, widgets }, dropped };
}

/** The Default typography comes along only when it was changed: every project has one. */
function usedTypographies(project: ProjectDocument, widgets: WidgetTree): readonly Typography[] {
  // Only references in the widgets count, so a typography that the project has but these
  // components don't use stays behind.
  const refs = collectFontRefs(widgets);
  // The comparison concerns the variants. A Default that differs merely in its group counts as
  // unchanged and isn't packaged.
  const isUnchangedDefault = (typography: Typography) =>
    typography.id === defaultTypographyId && hasSameVariants(typography, newDefaultTypography());
  return withDefaultTypography(project.typographies).filter(
    (typography) =>
      refs.includes(toTypographyRef(typography.id)) && !isUnchangedDefault(typography),
  );
}

function describeImage(path: string, imageSettings: ImageSettingsMap) {
  const settings = ownValue(imageSettings, path);
  // An image without settings gets no settings field at all, since spreading undefined adds
  // nothing. Where there are settings, storage is overwritten after the spread, so the project's
  // own choice can't come through.
  const portable = settings && { settings: { ...settings, storage: undefined } };
  return { path, ...noFileYet, ...portable };
}
