import { defaultPresetFont } from './preset-fonts.ts';
import type { Typography, TypographyVariant } from './typography.ts';

/** The typography that every project has. It can't be renamed or removed. */
export const defaultTypographyId = 'Default';

export function newDefaultTypographyVariant(): TypographyVariant {
  return { language: '', fontFile: defaultPresetFont, size: 14, bpp: 4, fallbackChar: '?' };
}

export function newDefaultTypography(): Typography {
  return { id: defaultTypographyId, variants: [newDefaultTypographyVariant()] };
}

/** Puts the Default typography in front when it is missing. Otherwise it stays where it stands. */
export function withDefaultTypography(
  typographies: readonly Typography[] = [],
): readonly Typography[] {
  return typographies.some(({ id }) => id === defaultTypographyId)
    ? typographies
    : [newDefaultTypography(), ...typographies];
}
