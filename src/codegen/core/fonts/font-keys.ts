import { createHash } from 'node:crypto';
import { typographyExtraChars } from '../../../model/typographies/extra-chars.ts';
import { resolvePresetAlias } from '../../../model/typographies/preset-fonts.ts';
import type { Typography, TypographyVariant } from '../../../model/typographies/typography.ts';

const defaultBpp = 4;

/** Under this key a converted font is found: fonts with the same key are one. */
export function fontRequestKey(
  fontFile: string,
  size: number,
  bpp = defaultBpp,
  extraChars = '',
): string {
  const tag = fontVariantTag(bpp, extraChars);
  return `${resolvePresetAlias(fontFile)}::${size}${tag ? `::${tag}` : ''}`;
}

export function typographyVariantFontKey(
  typography: Typography,
  { fontFile, size, bpp }: TypographyVariant,
): string {
  return fontRequestKey(fontFile, size, bpp, typographyExtraChars(typography));
}

/** Tells a font apart from the plain one of its size. */
export function fontVariantTag(bpp: number, extraChars: string): string | undefined {
  if (bpp === defaultBpp && !extraChars) return undefined;
  const hash = createHash('sha1').update(`${bpp}|${extraChars}`).digest('hex');
  return `b${bpp}${hash.slice(0, 6)}`;
}
