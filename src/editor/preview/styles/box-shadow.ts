import { colorWithOpa } from './css-colors.ts';
import { toNumber, toPx } from './numbers.ts';
import type { StyleValues } from './style-values.ts';

// LVGL's shadow width is the whole soft edge, CSS's blur radius about the part that one sees.
const shadowBlurFactor = 0.42;

/** Up to here LVGL draws sharp edges. */
const sharpWidth = 4;

export function boxShadowCss(values: StyleValues): string | undefined {
  const { shadow_width: width, shadow_color: color, shadow_opa: opa } = values;
  if (width === undefined && color === undefined) return undefined;
  if (width !== undefined && toNumber(width, 0) <= 0) return 'none';
  return [
    toPx(values.shadow_ofs_x),
    toPx(values.shadow_ofs_y),
    toPx(shadowBlur(toNumber(width, 0))),
    toPx(toNumber(values.shadow_spread, 0) - lostSpread(toNumber(width, 0))),
    colorWithOpa(color, opa) ?? colorWithOpa('#000000', opa),
  ].join(' ');
}

/** LVGL blurs a shadow twice, by half its width in whole pixels, and rounds to the inside. */
function lostSpread(width: number): number {
  if (width < sharpWidth) return 0;
  return width % 2 === 0 ? Number(width % 4 === 0) : 0.5;
}

/** The blur radius of a shadow width, to a tenth of a pixel. */
function shadowBlur(width: number): number {
  return width > sharpWidth ? Math.round(width * shadowBlurFactor * 10) / 10 : 0;
}
