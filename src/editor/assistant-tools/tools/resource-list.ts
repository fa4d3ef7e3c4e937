/*
 * Tells an assistant which resources a project has: images, videos, fonts, typographies, storage
 * media and translations. One kind can be asked for alone; without a kind the answer joins all of
 * them, with translations cut down to a summary. Lists that can grow large pass through one
 * shortening step that keeps the true count. Image settings are the only part that may have to be
 * loaded first, so answers with images are promises while the others are ready at once.
 */
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import {
  defaultImageSettings,
  type ImageSettingsMap,
} from '../../../model/resources/image-settings.ts';
import { defaultPresetFont, presetFonts } from '../../../model/typographies/preset-fonts.ts';
import type { Typography, TypographyVariant } from '../../../model/typographies/typography.ts';
import { isVectorVariant } from '../../../model/typographies/vector-settings.ts';
import type { DesignState } from '../../state/design-state.ts';
import { requireProject } from '../finding.ts';
import { loadImageSettings } from '../load-image-settings.ts';
import type { ReadHandler } from '../tool-handlers.ts';
import { describeExtraChars } from '../typography-fields.ts';

export const resourceList: ReadHandler<'resource_list'> = (state, { kind }) => {
  const project = requireProject(state);
  // Images are left out of the kinds table because their settings may have to be loaded. Any other
  // kind is answered here without waiting.
  if (kind !== undefined && kind !== 'images') return kinds[kind](project);
  // Only a request without a kind gets the rest; for "images" it stays undefined, and spreading
  // undefined adds nothing.
  const rest = kind === undefined ? otherKinds(project) : undefined;
  return knownImageSettings(state).then((settings) => ({
    ...listImages(project, settings),
    ...rest,
  }));
};

/**
 * The keys are the values that the kind argument can take besides "images". A new kind needs an
 * entry here and, to appear in the full answer too, a place in otherKinds or listImages.
 */
const kinds = {
  storageMedia: listStorageMedia,
  fonts: listFonts,
  videos: ({ assets }: ProjectDocument) => ({ videos: shorten(assets.videos) }),
  typographies: listTypographies,
  // Asked for alone, translations come with their entries; the full answer has just the summary
  // with the keys.
  translations: (project: ProjectDocument) => ({
    translations: {
      ...summarizeTranslations(project),
      entries: shorten(project.i18n?.entries ?? []),
    },
  }),
} as const;

/**
 * Storage media are absent here because listImages already brings them. The default font is taken
 * out of the font list only to be placed after the videos.
 */
function otherKinds(project: ProjectDocument) {
  const { defaultFont, ...fonts } = listFonts(project);
  return {
    ...fonts,
    ...kinds.videos(project),
    defaultFont,
    ...listTypographies(project),
    translations: summarizeTranslations(project),
  };
}

/**
 * The limit applies to each list separately, not to the whole answer.
 */
const maxItems = 200;

/** An answer stays readable whatever a project has grown to. */
function shorten<Item>(list: readonly Item[]) {
  // A list of 250 gives count 250, 200 items and omitted 50. With 200 or fewer the difference is
  // not positive, and omitted is left out.
  const omitted = list.length - maxItems;
  return { count: list.length, items: list.slice(0, maxItems), ...(omitted > 0 && { omitted }) };
}

/**
 * Settings already in the state win, since they may hold changes the file does not have. Otherwise
 * they are loaded by the project's path. A project without a path gives undefined, which
 * listImages turns into an answer without imageSettings; an empty object would claim that no image
 * has settings of its own.
 */
async function knownImageSettings(state: DesignState): Promise<ImageSettingsMap | undefined> {
  if (state.imageSettingsLoaded) return state.imageSettingsMap;
  return state.projectFilePath ? loadImageSettings(state.projectFilePath) : undefined;
}

function listImages(project: ProjectDocument, settings: ImageSettingsMap | undefined) {
  const { assets, display } = project;
  return {
    images: shorten(assets.images),
    colorDepth: display.colorDepth,
    ...(settings && { imageSettings: describeSettings(assets.images, settings) }),
    ...listStorageMedia(project),
  };
}

/**
 * Describes only images of the project that have an entry of their own; the others use the
 * defaults and are not mentioned. Entries for paths that are no longer among the images are
 * ignored.
 */
function describeSettings(images: readonly string[], settings: ImageSettingsMap) {
  const changed = images.flatMap((path) => {
    // Paths are free text, so a plain lookup could find something inherited from the object
    // prototype for a name like "constructor". Object.hasOwn rules that out.
    const own = Object.hasOwn(settings, path) && settings[path];
    if (!own) return [];
    // The defaults lie underneath, so an entry that sets only the rotation is still described with
    // all its fields.
    const { colorFormat, compression, ditherAlgorithm, alphaDither, rotation, storage } = {
      ...defaultImageSettings,
      ...own,
    };
    const described = { colorFormat, compression, ditherAlgorithm, alphaDither, rotation };
    return [[path, { ...described, ...(storage && { storage }) }] as const];
  });
  // The cut comes after the filtering, so up to 200 images with settings are described, even if
  // they stand late in the image list.
  return Object.fromEntries(changed.slice(0, maxItems));
}

function listStorageMedia({ storageMedia = [] }: ProjectDocument) {
  return {
    storageMedia: storageMedia.map(({ id, name, letter, rootDir }) => ({
      id,
      name,
      letter,
      rootDir,
    })),
  };
}

/**
 * The project's own fonts are shortened; the presets are a fixed list and given whole. A preset
 * without a text of its own is described by its file name minus the last extension, so "a.b.ttf"
 * becomes "a.b", and is called Latin only. A new preset with more glyphs than that needs an entry
 * in presetFontTexts.
 */
function listFonts({ assets, settings }: ProjectDocument) {
  return {
    fonts: shorten(assets.fonts),
    presetFonts: presetFonts.map(({ value, fileName }) => ({
      value,
      cjk: value === defaultPresetFont,
      description:
        presetFontTexts[value] ??
        `${fileName.replace(/\.[^.]*$/, '')}: Latin only (no Chinese, Japanese or Korean glyphs).`,
    })),
    defaultFont: settings?.defaultFont,
  };
}

/**
 * Keyed by the preset's value, not by its file name.
 */
const presetFontTexts: Readonly<Record<string, string>> = {
  [defaultPresetFont]:
    'Noto Sans CJK SC: Latin plus Chinese, Japanese and Korean glyphs. The project default font.',
  'preset:unscii-8.ttf': 'unscii-8: Latin only, 8 px pixel font; use at multiples of 8.',
};

function listTypographies({ typographies = [] }: ProjectDocument) {
  return { typographies: shorten(typographies.map(describeTypography)) };
}

function describeTypography(typography: Typography) {
  const { id, group, variants } = typography;
  // The variant without a language is the base style. It may be missing, and then the answer has
  // no default.
  const base = variants.find(({ language }) => !language);
  return {
    id,
    ...(group && { group }),
    ...(base && { default: describeVariant(base) }),
    languageOverrides: variants.flatMap(({ language }) => language || []),
    ...describeExtraChars(typography),
  };
}

function describeVariant(variant: TypographyVariant) {
  const { fontFile, size, bpp } = variant;
  const bitmap = { fontFile, size, bpp };
  if (!isVectorVariant(variant)) return { ...bitmap, renderMode: 'bitmap' };
  // An unset source is reported as "direct", so that the client does not need to know the default.
  // The other vector fields appear only if they hold something.
  const { vectorSource = 'direct', vectorMedia, vectorPath, vectorMacro, vectorFullFont } = variant;
  return {
    ...bitmap,
    renderMode: 'vector',
    vectorSource,
    ...(vectorMedia && { vectorMedia }),
    ...(vectorPath && { vectorPath }),
    ...(vectorMacro && { vectorMacro }),
    ...(vectorFullFont && { vectorFullFont }),
  };
}

/**
 * Works without any i18n data: the lists are then empty. Whether several languages are in use is a
 * separate project setting, so languages can be listed while useMultiLanguage is false.
 */
function summarizeTranslations(project: ProjectDocument) {
  const { languages = [], fallbackLanguage, startupLanguage, entries = [] } = project.i18n ?? {};
  return {
    useMultiLanguage: project.settings?.useMultiLanguage ?? false,
    languages: languages.map(({ code, displayName }) => ({ code, displayName })),
    ...(fallbackLanguage && { fallbackLanguage }),
    ...(startupLanguage && { startupLanguage }),
    keys: shorten(entries.map(({ key }) => key)),
  };
}
