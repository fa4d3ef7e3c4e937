import type { Typography, TypographyVariant } from './typography.ts';

export function findTypography(
  typographies: readonly Typography[],
  id: string,
): Typography | undefined {
  return typographies.find((typography) => typography.id === id);
}

/** The variant of a language, or what stands in for it. */
export function pickTypographyVariant(
  typography: Typography,
  language: string | undefined,
): TypographyVariant | undefined {
  return findVariant(typography, language ?? '') ?? baseTypographyVariant(typography);
}

export function baseTypographyVariant(typography: Typography): TypographyVariant | undefined {
  return findVariant(typography, '') ?? typography.variants[0];
}

export function hasLanguageVariants(typography: Typography): boolean {
  return typography.variants.some((variant) => variant.language);
}

export interface TypographyBucket {
  /** Absent: everything that is in no listed group. */
  readonly name?: string;
  readonly items: readonly Typography[];
}

/** The typographies in buckets: one for each group, then one for the rest, each possibly empty. */
export function groupTypographies(
  typographies: readonly Typography[],
  groupNames: readonly string[] = [],
): readonly TypographyBucket[] {
  const isGrouped = ({ group }: Typography) => group !== undefined && groupNames.includes(group);
  return [
    ...groupNames.map((name) => ({
      name,
      items: typographies.filter((typography) => typography.group === name),
    })),
    { items: typographies.filter((typography) => !isGrouped(typography)) },
  ];
}

export interface VariantRef {
  readonly id: string;
  readonly language: string;
}

export interface TypographyVariantEntry {
  readonly typographyId: string;
  readonly variant: TypographyVariant;
}

/** Every variant that is drawn from a font file, but for one. */
export function findVariantsUsingFont(
  typographies: readonly Typography[],
  fontFile: string,
  except: VariantRef,
): readonly TypographyVariantEntry[] {
  return typographies.flatMap(({ id, variants }) =>
    variants
      .filter((variant) => variant.fontFile === fontFile)
      .filter(({ language }) => id !== except.id || language !== except.language)
      .map((variant) => ({ typographyId: id, variant })),
  );
}

function findVariant({ variants }: Typography, language: string): TypographyVariant | undefined {
  return variants.find((variant) => variant.language === language);
}
