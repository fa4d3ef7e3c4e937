import type { Typography, TypographyVariant } from './typography.ts';

/** What tells how a vector font is stored and drawn. */
const vectorFields = [
  'renderMode',
  'vectorSource',
  'vectorEngine',
  'vectorPath',
  'vectorMedia',
  'vectorMacro',
  'vectorFullFont',
] as const satisfies readonly (keyof TypographyVariant)[];

type VectorField = (typeof vectorFields)[number];

/** Every field is there, if only to clear the one of the variant that it is merged into. */
export type VectorSettings = { readonly [Field in VectorField]: TypographyVariant[Field] };

/** A bitmap variant has none, whatever it keeps from the time when it was a vector variant. */
export function vectorRenderFields(variant: TypographyVariant): VectorSettings {
  const settings: Partial<TypographyVariant> = isVectorVariant(variant) ? variant : {};
  return Object.fromEntries(
    vectorFields.map((field) => [field, settings[field]]),
  ) as VectorSettings;
}

/** Whether a record has fields of vector fonts. Also true for a patch that clears such a field. */
export function hasVectorFields(record: object): boolean {
  return vectorFields.some((field) => field in record);
}

export function sameVectorSettings(a: TypographyVariant, b: TypographyVariant): boolean {
  const [ofA, ofB] = [vectorRenderFields(a), vectorRenderFields(b)];
  return vectorFields.every((field) => (ofA[field] || undefined) === (ofB[field] || undefined));
}

/** The first vector variant of each setting that differs from the ones before. */
export function distinctVectorVariants(
  variants: readonly TypographyVariant[],
): readonly TypographyVariant[] {
  const vectors = variants.filter(isVectorVariant);
  return vectors.filter(
    (variant, index) => vectors.findIndex((other) => sameVectorSettings(other, variant)) === index,
  );
}

export function countVectorVariants(typographies: readonly Typography[]): number {
  return typographies.flatMap(({ variants }) => variants).filter(isVectorVariant).length;
}

export function isVectorVariant(variant: TypographyVariant): boolean {
  return variant.renderMode === 'vector';
}
