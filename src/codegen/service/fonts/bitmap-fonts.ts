/*
 * Makes C files of all requested fonts but the vector ones, and answers the C name for each
 * request key and a message for each font that failed. The fonts are converted side by side, and
 * each takes one of two ways: a prebuilt font is taken over from its own file, any other is
 * generated from a font file with the characters it needs. In a dry run both ways stop at the
 * target that holds the name.
 */
import { errorText } from '../../../base/error-text.ts';
import { defaultPresetFont } from '../../../model/typographies/preset-fonts.ts';
import {
  type FontContext,
  generateFont,
  planFont,
} from '../../../resources/fonts/bitmap/generate-font.ts';
import { type FontTarget, fontTarget } from '../../../resources/fonts/font-c-names.ts';
import {
  convertPrebuiltFont,
  prebuiltFontPath,
} from '../../../resources/fonts/xbf/prebuilt-font.ts';
import { fontVariantTag } from '../../core/fonts/font-keys.ts';
import { charsOfFont, type FontRequest } from '../../core/fonts/font-requests.ts';
import type { ConversionRequest } from '../conversions.ts';
import { fontPath } from '../files/stale-files.ts';
import type { FontNames } from './convert-fonts.ts';

/** The fonts that become C arrays of pixels. A dry run only tells their names. */
export async function convertBitmapFonts(
  context: FontContext,
  conversion: ConversionRequest,
  requests: ReadonlyMap<string, FontRequest>,
): Promise<{ readonly names: FontNames; readonly errors: readonly string[] }> {
  const bitmapFonts = [...requests].filter(([, { kind }]) => kind !== 'vector');
  const outcomes = await Promise.all(
    bitmapFonts.map(async ([key, font]) => {
      // Caught for each font apart: a rejection would make Promise.all drop the names of all the
      // others.
      try {
        return { key, name: (await convertBitmapFont(context, conversion, font)).cName };
      } catch (error) {
        return { key, error: `${font.fontFile} (${font.size}px): ${errorText(error)}` };
      }
    }),
  );
  // An outcome has either a name or an error, and each list skips those that lack its part.
  return {
    names: new Map(outcomes.flatMap(({ key, name }) => (name ? [[key, name] as const] : []))),
    errors: outcomes.flatMap(({ error }) => error ?? []),
  };
}

async function convertBitmapFont(
  context: FontContext,
  { projectDir, isDryRun, mustStay }: ConversionRequest,
  font: FontRequest,
): Promise<FontTarget> {
  const { fontFile, size, bpp = 4, extraChars = '', kind } = font;
  // Made after the defaults are filled in, so a font without bpp gets the same tag as one with 4.
  const variantTag = fontVariantTag(bpp, extraChars);
  // The path contains the C name, so this can be asked only once the target is known. Without
  // mustStay no file is kept.
  const isKept = async ({ cName }: FontTarget) =>
    (await mustStay?.(fontPath(`${cName}.c`))) ?? false;
  if (kind === 'prebuilt') {
    const target = await fontTarget(projectDir, fontFile, size, variantTag);
    // The path found is dropped; what counts in a dry run is an error from the search.
    if (isDryRun) prebuiltFontPath(projectDir, fontFile);
    else await convertPrebuiltFont(projectDir, fontFile, target, isKept);
    return target;
  }
  const request = {
    projectDir,
    relativePath: fontFile,
    size,
    bpp,
    symbols: charsOfFont(font),
    cjkFallbackFont: defaultPresetFont,
    variantTag,
  };
  return isDryRun
    ? (await planFont(context, request)).target
    : generateFont({ ...context, isKept }, request);
}
