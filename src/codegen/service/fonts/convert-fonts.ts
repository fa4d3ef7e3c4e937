import { join } from 'node:path';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import {
  defaultTypographyId,
  withDefaultTypography,
} from '../../../model/typographies/default-typography.ts';
import { baseTypographyVariant } from '../../../model/typographies/typography-lookup.ts';
import { toTypographyRef } from '../../../model/typographies/typography-ref.ts';
import type { FontContext } from '../../../resources/fonts/bitmap/generate-font.ts';
import { isLargeFont } from '../../../resources/fonts/font-metrics.ts';
import { cjkWidgetIds } from '../../core/fonts/design-texts.ts';
import { typographyVariantFontKey } from '../../core/fonts/font-keys.ts';
import { collectFontRequests } from '../../core/fonts/font-requests.ts';
import type { ConvertFonts } from '../conversions.ts';
import { fontPath } from '../files/stale-files.ts';
import { convertBitmapFonts } from './bitmap-fonts.ts';
import { makeFallbackFonts } from './fallback-fonts.ts';
import { findFontGaps } from './font-gaps.ts';
import { prepareVectorFonts } from './vector-fonts.ts';

/** C symbols by font key. */
export type FontNames = ReadonlyMap<string, string>;

/** Makes the fonts of a design. One that fails stops none of the others. */
export const convertFonts =
  (context: FontContext): ConvertFonts =>
  async (request) => {
    const { project, projectDir, isDryRun } = request;
    const requests = collectFontRequests(project);
    const vector = await prepareVectorFonts(context, request, requests);
    const bitmap = await convertBitmapFonts(context, request, requests);
    const fallback = await makeFallbackFonts(request, bitmap.names);

    const areLarge = await Promise.all(
      [...bitmap.names.values()].map((name) =>
        isLargeFont(join(projectDir, fontPath(`${name}.c`))),
      ),
    );

    const names = new Map([...vector.names, ...bitmap.names, ...fallback]);
    const fontNameByKey = new Map([...names, ...typographyNames(project, names)]);
    const made = [...bitmap.names.values(), ...fallback.values()];
    return {
      fonts: {
        fontNameByKey,
        defaultFontCName: fontNameByKey.get(toTypographyRef(defaultTypographyId)),
        hasLargeFont: areLarge.includes(true),
        cjkWidgetIds: cjkWidgetIds(project),
      },
      errors: [...vector.errors, ...bitmap.errors],
      warnings: isDryRun ? [] : await findFontGaps(context, request, requests),
      hostFonts: vector.hostFonts,
      fileNames: isDryRun ? undefined : [...vector.fileNames, ...made.map((name) => `${name}.c`)],
    };
  };

/** A typography goes by the font that it has in most languages. */
function typographyNames({ typographies }: ProjectDocument, names: FontNames): FontNames {
  const found = withDefaultTypography(typographies).flatMap((typography) => {
    const variant = baseTypographyVariant(typography);
    const name = variant && names.get(typographyVariantFontKey(typography, variant));
    return name ? [[toTypographyRef(typography.id), name] as const] : [];
  });
  return new Map(found);
}
