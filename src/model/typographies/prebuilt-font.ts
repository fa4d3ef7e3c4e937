import { patchFields } from '../../base/change-fields.ts';
import type { TypographyVariant } from './typography.ts';

/** Of emWin's bitmap fonts, which are used as they are. */
export const prebuiltFontExtension = 'xbf';

export function isPrebuiltFont(fontFile: string): boolean {
  return fontFile.toLowerCase().endsWith(`.${prebuiltFontExtension}`);
}

/** What follows from the font file: one that is a bitmap font already is no vector font. */
export function withFontFormat(variant: TypographyVariant): TypographyVariant {
  return patchFields(
    variant,
    isPrebuiltFont(variant.fontFile)
      ? { bitmapSource: 'prebuilt', renderMode: undefined }
      : { bitmapSource: undefined },
  );
}
