/*
 * Translates the editor's image colour formats into the names LVGL gives them at the project's
 * colour depth.
 */
import type { ImageColorFormat } from '../../../model/resources/image-settings.ts';

export type ImageColorFormatNames = Readonly<Record<ImageColorFormat, string>>;

/** What LVGL calls the formats at a colour depth. LVGL 9 has one name for both indexed ones. */
export function imageColorFormatNames(
  colorDepth: number,
  isV9: boolean,
  indexedLabels: Pick<ImageColorFormatNames, 'INDEXED_8BIT' | 'INDEXED_8BIT_ALPHA'>,
): ImageColorFormatNames {
  // At 24 bits the plain format is RGB888 while the one with alpha is already ARGB8888.
  if (isV9) {
    return {
      TRUE_COLOR: colorDepth >= 32 ? 'XRGB8888' : colorDepth === 16 ? 'RGB565' : 'RGB888',
      TRUE_COLOR_ALPHA: colorDepth >= 24 ? 'ARGB8888' : 'RGB565A8',
      ...indexedLabels,
    };
  }
  // Depths below 24 other than 16 go into the name as they are: 1 gives RGB1 and ARGB1.
  const [base, alpha] =
    colorDepth >= 24
      ? ['RGB888', 'ARGB8888']
      : colorDepth === 16
        ? ['RGB565', 'ARGB8565']
        : [`RGB${colorDepth}`, `ARGB${colorDepth}`];
  // The indexed names build on the same pair, so 16 bits give L8_RGB565 and L8_ARGB8565.
  return {
    TRUE_COLOR: base,
    TRUE_COLOR_ALPHA: alpha,
    INDEXED_8BIT: `L8_${base}`,
    INDEXED_8BIT_ALPHA: `L8_${alpha}`,
  };
}
