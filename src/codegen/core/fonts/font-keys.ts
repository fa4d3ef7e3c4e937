import { createHash } from 'node:crypto';
import { typographyExtraChars } from '../../../model/typographies/extra-chars.ts';
import { resolvePresetAlias } from '../../../model/typographies/preset-fonts.ts';
import type { Typography, TypographyVariant } from '../../../model/typographies/typography.ts';
import { isVectorVariant } from '../../../model/typographies/vector-settings.ts';

const defaultBpp = 4;

/** What a text is shown in. */
export interface Font {
  readonly fontFile: string;
  readonly size: number;
  /** Absent means 4. */
  readonly bpp?: number;
  /** What its typography wants in it, whatever the design shows. */
  readonly extraChars?: string;
  /** vector: drawn at run time. prebuilt: from a bitmap font. Absent: converted to a bitmap font. */
  readonly kind?: 'vector' | 'prebuilt';
}

/** Under this key a converted font is found: fonts with the same key are one. */
export function fontRequestKey({ fontFile, size, bpp, extraChars, kind }: Font): string {
  const parts = [resolvePresetAlias(fontFile), size, fontVariantTag(bpp, extraChars), kind];
  return parts.filter((part) => part !== undefined).join('::');
}

export function typographyFont(typography: Typography, variant: TypographyVariant): Font {
  const { fontFile, size, bpp, bitmapSource } = variant;
  const kind = isVectorVariant(variant) ? 'vector' : bitmapSource;
  return { fontFile, size, bpp, extraChars: typographyExtraChars(typography), kind };
}

export function typographyVariantFontKey(
  typography: Typography,
  variant: TypographyVariant,
): string {
  return fontRequestKey(typographyFont(typography, variant));
}

/** Tells a font apart from the plain one of its size. */
export function fontVariantTag(bpp = defaultBpp, extraChars = ''): string | undefined {
  if (bpp === defaultBpp && !extraChars) return undefined;
  const hash = createHash('sha1').update(`${bpp}|${extraChars}`).digest('hex');
  return `b${bpp}${hash.slice(0, 6)}`;
}
