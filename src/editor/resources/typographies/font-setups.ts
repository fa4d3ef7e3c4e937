import type { Typography, TypographyVariant } from '../../../model/typographies/typography.ts';
import {
  findVariantsUsingFont,
  type VariantRef,
} from '../../../model/typographies/typography-lookup.ts';
import {
  distinctVectorVariants,
  isVectorVariant,
  vectorRenderFields,
} from '../../../model/typographies/vector-settings.ts';

// A font file is best stored once, so an editor offers how other styles use it already.

type VariantPatch = Partial<TypographyVariant>;

export const defaultBpp = 4;

export interface FontSetups {
  /** The bits per pixel of the bitmap fonts that are made from the file, this one's among them. */
  readonly bpps: readonly number[];
  /** One vector variant for each way in which others store the file. */
  readonly vectors: readonly TypographyVariant[];
}

export function fontSetups(
  typographies: readonly Typography[],
  variant: TypographyVariant,
  self: VariantRef,
): FontSetups {
  const others = variantsOfFont(typographies, variant.fontFile, self);
  const bitmaps = [variant, ...others].filter((other) => !isVectorVariant(other));
  const bpps = new Set(bitmaps.map(({ bpp = defaultBpp }) => bpp));
  return {
    bpps: bpps.size > 0 ? [...bpps].sort((a, b) => a - b) : [variant.bpp ?? defaultBpp],
    vectors: distinctVectorVariants(others),
  };
}

/** A bitmap font becomes a vector font where all others of the file are stored in the same way. */
export function fontChange(
  typographies: readonly Typography[],
  variant: TypographyVariant,
  self: VariantRef,
  fontFile: string,
): VariantPatch {
  const vectors = distinctVectorVariants(variantsOfFont(typographies, fontFile, self));
  const [setup] = vectors;
  if (isVectorVariant(variant) || !setup || vectors.length > 1) return { fontFile };
  return { fontFile, ...vectorRenderFields(setup) };
}

/** The settings that the variant had as a vector font come back, or else those of the others. */
export function vectorChange(variant: TypographyVariant, { vectors }: FontSetups): VariantPatch {
  const { vectorSource, vectorPath, vectorMedia, vectorMacro, vectorFullFont } = variant;
  const hasOwn = vectorSource || vectorPath || vectorMedia || vectorMacro || vectorFullFont;
  const [setup] = vectors;
  return setup && vectors.length === 1 && !hasOwn
    ? vectorRenderFields(setup)
    : { renderMode: 'vector' };
}

const variantsOfFont = (typographies: readonly Typography[], fontFile: string, self: VariantRef) =>
  findVariantsUsingFont(typographies, fontFile, self).map(({ variant }) => variant);
