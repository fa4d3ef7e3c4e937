import { colorWithOpa } from './css-colors.ts';
import { toNumber, toPx } from './numbers.ts';
import type { StyleValues } from './style-values.ts';

// LVGL's shadow width is the whole soft edge, CSS's blur radius about the part that one sees.
const shadowBlurFactor = 0.4;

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

/** LVGL's soft shadows are a pixel smaller than asked for. */
function lostSpread(width: number): number {
  return width > 4 ? 1 : 0;
}

/** The blur radius of a shadow width, to a tenth of a pixel. */
function shadowBlur(width: number): number {
  return Math.round(width * shadowBlurFactor * 10) / 10;
}
