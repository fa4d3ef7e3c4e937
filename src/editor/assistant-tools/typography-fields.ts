import type { ArgsOf } from '../../assistant/catalogue/catalogue.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { isValidStoragePath } from '../../model/resources/storage-paths.ts';
import {
  countLeftOutWildcards,
  maxWildcardChars,
  parseFallbackChar,
} from '../../model/typographies/extra-chars.ts';
import { isPrebuiltFont } from '../../model/typographies/prebuilt-font.ts';
import {
  findPresetFont,
  isPresetFont,
  presetFonts,
} from '../../model/typographies/preset-fonts.ts';
import type { Typography, TypographyVariant } from '../../model/typographies/typography.ts';
import { isVectorVariant } from '../../model/typographies/vector-settings.ts';
import { invalidArgument } from './tool-failure.ts';

type FontFields = ArgsOf<'typography_set'>['operations'][number];
type Patch = Partial<TypographyVariant>;

/** What a client sets of a font, as the variant stores it. `path` says where the client wrote it. */
export function fontPatch(
  fields: FontFields,
  variant: TypographyVariant,
  project: ProjectDocument,
  path: string,
): { readonly patch: Patch; readonly warnings: readonly string[] } {
  const { fontFile, size, bpp, wildcardChars, wildcardRanges, fallbackChar } = fields;
  if (fontFile !== undefined) checkFontFile(project, fontFile, path);
  const vector = vectorPatch(fields, variant, project, path);
  if (wildcardRanges !== undefined) checkWildcardRanges(wildcardRanges, path);
  if (fallbackChar !== undefined) checkFallbackChar(fallbackChar, path);
  const isVector = isVectorVariant({ ...variant, ...vector });
  return {
    patch: {
      ...(fontFile !== undefined && { fontFile }),
      ...(size !== undefined && { size }),
      ...(bpp !== undefined && { bpp }),
      ...vector,
      ...(wildcardChars !== undefined && { wildcardChars }),
      ...(wildcardRanges !== undefined && { wildcardRanges }),
      ...(fallbackChar !== undefined && { fallbackChar }),
    },
    warnings: isVector && bpp !== undefined ? [`${path}.bpp: bpp is ignored by vector fonts.`] : [],
  };
}

function checkFontFile({ assets }: ProjectDocument, fontFile: string, path: string): void {
  if (isPresetFont(fontFile)) {
    if (findPresetFont(fontFile)) return;
    throw invalidArgument(
      `${path}.fontFile: unknown built-in font "${fontFile}".`,
      `Built-in fonts: ${presetFonts.map(({ value }) => value).join(', ')}.`,
    );
  }
  if (assets.fonts.includes(fontFile)) return;
  throw invalidArgument(
    `${path}.fontFile: font file "${fontFile}" is not in the project.`,
    assets.fonts.length > 0
      ? `Imported fonts: ${assets.fonts.slice(0, 20).join(', ')}. Or use a built-in "preset:..." font, or import the file with font_import first.`
      : 'The project has no imported fonts. Use a built-in "preset:..." font (see resource_list kind "fonts"), or import the file with font_import first.',
  );
}

function vectorPatch(
  fields: FontFields,
  variant: TypographyVariant,
  project: ProjectDocument,
  path: string,
): Patch {
  const { renderMode, vectorSource, vectorMedia, vectorPath, vectorFullFont } = fields;
  const { fontFile = variant.fontFile } = fields;
  if (renderMode === 'vector' && isPrebuiltFont(fontFile)) {
    throw invalidArgument(
      `${path}.renderMode: "${fontFile}" is a bitmap font and can't be drawn as a vector font.`,
    );
  }
  const mode: Patch =
    renderMode === undefined ? {} : { renderMode: renderMode === 'vector' ? 'vector' : undefined };
  const isVector = !isPrebuiltFont(fontFile) && isVectorVariant({ ...variant, ...mode });
  const hasVectorField = [vectorSource, vectorMedia, vectorPath, vectorFullFont].some(
    (value) => value !== undefined,
  );
  if (hasVectorField && !isVector) {
    throw invalidArgument(
      `${path}: vectorSource, vectorMedia, vectorPath and vectorFullFont only apply when renderMode is "vector".`,
      'Add renderMode "vector" to this operation, or drop the vector fields.',
    );
  }
  const storedPlace = sourcePatch(fields, variant, project, path);
  return {
    ...mode,
    ...storedPlace,
    ...placePatch(fields, { ...variant, ...storedPlace }, project, path),
    ...(vectorFullFont !== undefined && { vectorFullFont: vectorFullFont || undefined }),
  };
}

function sourcePatch(
  { vectorSource, vectorMedia, vectorPath }: FontFields,
  variant: TypographyVariant,
  { storageMedia = [] }: ProjectDocument,
  path: string,
): Patch {
  switch (vectorSource) {
    case undefined:
      return {};
    case 'direct':
      if ((vectorMedia ?? vectorPath) !== undefined) {
        throw invalidArgument(
          `${path}.vectorSource: vectorMedia and vectorPath need vectorSource "file".`,
        );
      }
      return {
        vectorSource,
        vectorPath: undefined,
        vectorMedia: undefined,
        vectorMacro: undefined,
      };
    case 'file': {
      const isFile = variant.vectorSource === 'file';
      const kept = isFile ? variant : undefined;
      // With a path and no medium, the path is a full one.
      const hasPlace = Boolean(kept?.vectorMedia ?? kept?.vectorPath);
      return {
        vectorSource,
        vectorPath: kept?.vectorPath,
        vectorMedia: hasPlace ? kept?.vectorMedia : storageMedia[0]?.id,
        vectorMacro: undefined,
      };
    }
  }
}

function placePatch(
  { vectorMedia, vectorPath }: FontFields,
  variant: TypographyVariant,
  { storageMedia = [] }: ProjectDocument,
  path: string,
): Patch {
  if (vectorMedia === undefined && vectorPath === undefined) return {};
  if (variant.vectorSource !== 'file') {
    const field = vectorMedia === undefined ? 'vectorPath' : 'vectorMedia';
    throw invalidArgument(
      `${path}.${field}: only valid with vectorSource "file".`,
      'Add vectorSource "file" to this operation.',
    );
  }
  if (vectorMedia && !storageMedia.some(({ id }) => id === vectorMedia)) {
    throw invalidArgument(
      `${path}.vectorMedia: storage medium "${vectorMedia}" does not exist in the project.`,
      storageMedia.length > 0
        ? `Existing media ids: ${storageMedia.map(({ id }) => id).join(', ')}.`
        : 'The project has no storage media; use vectorMedia "" with a full vectorPath, or ask the user to add a medium in the app.',
    );
  }
  if (vectorPath && !isValidStoragePath(vectorPath)) {
    throw invalidArgument(
      `${path}.vectorPath: "${vectorPath}" is not a valid storage path.`,
      'Use a path such as "fonts/a.ttf" (with a medium) or "0:/font/a.ttf"; no ".." segments.',
    );
  }
  // A path on a medium and a full one are not interchangeable.
  const isOtherKind = vectorMedia !== undefined && (vectorMedia === '' || !variant.vectorMedia);
  return {
    ...(vectorMedia !== undefined && { vectorMedia: vectorMedia || undefined }),
    ...(isOtherKind && { vectorPath: undefined }),
    ...(vectorPath !== undefined && { vectorPath: vectorPath || undefined }),
  };
}

function checkWildcardRanges(ranges: string, path: string): void {
  const pieces = ranges.split(/[,;\s]+/).filter(Boolean);
  const wrong = pieces.find(
    (piece) => !/^(?:0x|U\+)?[0-9a-f]+(?:-(?:0x|U\+)?[0-9a-f]+)?$/i.test(piece),
  );
  if (wrong !== undefined) {
    throw invalidArgument(
      `${path}.wildcardRanges: "${wrong}" is not a code point range.`,
      'Use forms like "U+4E00-U+4E50", "0x3000-0x303F" or "4E00", separated by commas.',
    );
  }
  if (countLeftOutWildcards(ranges) > 0) {
    throw invalidArgument(
      `${path}.wildcardRanges: the ranges cover more than ${maxWildcardChars} characters.`,
      'Use smaller ranges.',
    );
  }
}

function checkFallbackChar(fallbackChar: string, path: string): void {
  if (parseFallbackChar(fallbackChar).kind !== 'invalid') return;
  throw invalidArgument(
    `${path}.fallbackChar: "${fallbackChar}" is not a single character or a code point.`,
    'Use one character such as "?", a code point such as "U+3F", or "" for none.',
  );
}

/** Characters that fonts hold besides those of the design: setting them anew replaces these. */
export function describeExtraChars({ variants }: Typography) {
  const extraChars = variants.flatMap(({ language, wildcardChars, wildcardRanges }) =>
    wildcardChars || wildcardRanges
      ? {
          ...(language && { language }),
          ...(wildcardChars && { wildcardChars }),
          ...(wildcardRanges && { wildcardRanges }),
        }
      : [],
  );
  return extraChars.length > 0 ? { extraChars } : {};
}
