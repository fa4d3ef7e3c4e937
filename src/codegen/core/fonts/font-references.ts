import { builtinFontSizes } from '../../../model/typographies/builtin-font.ts';
import { defaultPresetFont } from '../../../model/typographies/preset-fonts.ts';
import type { Typography, TypographyVariant } from '../../../model/typographies/typography.ts';
import { isTypographyRef } from '../../../model/typographies/typography-ref.ts';
import type { BuildContext } from '../build-context.ts';
import { fontRequestKey, typographyVariantFontKey } from './font-keys.ts';

/** The font of a text as its template takes it. */
export interface FontReference {
  /** A pointer, as C. Without one the text keeps the theme's font. */
  readonly font: string | undefined;
  /** What has to be declared first. LVGL declares its own fonts. */
  readonly fontDeclareName: string | undefined;
}

const noFont: FontReference = { font: undefined, fontDeclareName: undefined };

export function fontBySize(
  size: number | undefined,
  needsOtherFont: boolean,
  build: BuildContext,
): FontReference {
  if (!size) return noFont;
  const isBuiltin = builtinFontSizes.includes(size);
  const converted =
    needsOtherFont || !isBuiltin ? convertedFont(defaultPresetFont, size, build) : noFont;
  return converted.font || !isBuiltin
    ? converted
    : { ...noFont, font: `&lv_font_montserrat_${size}` };
}

/** A font file of the project or a typography. Only a font file needs the size. */
export function convertedFont(
  fontValue: string,
  size: number,
  { fonts, vectorFonts, loadedFonts }: BuildContext,
): FontReference {
  const key = isTypographyRef(fontValue)
    ? fontValue
    : fontRequestKey({ fontFile: fontValue, size });
  const fontDeclareName = fonts.fontNameByKey.get(key);
  const vector =
    loadedFonts && vectorFonts?.fonts.find(({ font }) => font.symbol === fontDeclareName);
  if (vector) return { ...noFont, font: `UI_TTF(${loadedFonts}->${vector.member})` };
  return { font: fontDeclareName && `&${fontDeclareName}`, fontDeclareName };
}

/** The C symbol of a typography's font for one language. */
export function variantFontName(
  typography: Typography,
  variant: TypographyVariant | undefined,
  { fonts }: BuildContext,
): string | undefined {
  return variant?.fontFile
    ? fonts.fontNameByKey.get(typographyVariantFontKey(typography, variant))
    : undefined;
}

/** How a typography looks in one language. Absent when it looks the same as in others. */
export function findLanguageVariant(
  { variants }: Typography,
  code: string,
): TypographyVariant | undefined {
  return variants.find(({ language }) => language === code);
}
