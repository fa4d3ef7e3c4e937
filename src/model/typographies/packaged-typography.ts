import type { Typography, TypographyVariant } from './typography.ts';

/** Whether texts look alike in both, whatever the order in which their fields were stored. */
export function hasSameVariants(a: Typography, b: Typography): boolean {
  return comparable(a) === comparable(b);
}

function comparable({ variants }: Typography): string {
  const fieldsOf = (variant: TypographyVariant) =>
    Object.entries(variant)
      .filter(([, value]) => value !== undefined)
      .sort(([a], [b]) => (a < b ? -1 : 1));
  return JSON.stringify(variants.map(fieldsOf));
}

/** Vector fonts on a medium or at an address of another project go into the firmware here. */
export function resetFontStorage(typography: Typography): Typography {
  return { ...typography, variants: typography.variants.map(withoutStorage) };
}

export function countStoredFonts(typographies: readonly Typography[]): number {
  return typographies.flatMap(({ variants }) => variants).filter(isStoredElsewhere).length;
}

function withoutStorage(variant: TypographyVariant): TypographyVariant {
  return isStoredElsewhere(variant) ? { ...variant, ...inFirmware } : variant;
}

const inFirmware = {
  vectorSource: undefined,
  vectorMedia: undefined,
  vectorPath: undefined,
  vectorMacro: undefined,
};

const isStoredElsewhere = ({ vectorSource }: TypographyVariant): boolean =>
  vectorSource === 'file' || vectorSource === 'virtual';
