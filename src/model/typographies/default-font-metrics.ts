import type { FontMetrics } from '../lvgl/builtin-font-metrics.ts';
import { defaultPresetFont, resolvePresetAlias } from './preset-fonts.ts';

/**
 * What the default font will measure once code is generated with it. Until then there is no
 * converted font to ask, and texts must not jump when there is. None for other fonts.
 */
export function defaultFontMetrics(
  fontValue: string,
  size: number,
): Omit<FontMetrics, 'avgAdvance'> | undefined {
  if (resolvePresetAlias(fontValue) !== defaultPresetFont) return undefined;
  const known = Math.min(Math.max(size, smallest), smallest + lineHeights.length - 1);
  const measure = (list: readonly number[]) =>
    Math.round(((list[known - smallest] ?? size) * size) / known);
  return { lineHeight: measure(lineHeights), baseLine: measure(baseLines) };
}

// The converter fits the glyphs to the pixels of each size, so no formula gives these. One a size.
const smallest = 8;
const lineHeights = [
  10, 11, 13, 13, 14, 16, 17, 18, 20, 21, 22, 24, 24, 25, 26, 28, 29, 30, 32, 33, 34, 34, 36, 37,
  38, 40, 41, 42, 43, 44, 45, 46, 47, 49, 50, 51, 53, 54, 54, 55, 57,
];
const baseLines = [
  2, 2, 3, 3, 3, 4, 4, 4, 5, 5, 5, 6, 6, 6, 6, 7, 7, 7, 8, 8, 8, 8, 9, 9, 9, 10, 10, 10, 10, 11, 11,
  11, 11, 12, 12, 12, 13, 13, 13, 13, 14,
];
