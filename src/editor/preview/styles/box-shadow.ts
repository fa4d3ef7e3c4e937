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
    toPx(values.shadow_spread),
    colorWithOpa(color, opa) ?? colorWithOpa('#000000', opa),
  ].join(' ');
}

/** The blur radius of a shadow width, to a tenth of a pixel. */
function shadowBlur(width: number): number {
  return Math.round(width * shadowBlurFactor * 10) / 10;
}

export interface BoxShadow {
  readonly offsetX: number;
  readonly offsetY: number;
  readonly blur: number;
  readonly spread: number;
  readonly color: string;
}

/** Takes a shadow apart, for drawings that can't have it as a box shadow. */
export function parseBoxShadow(text: unknown): BoxShadow | undefined {
  const match = /^(\S+)px (\S+)px (\S+)px (\S+)px (\S.*)$/.exec(String(text));
  const [offsetX = NaN, offsetY = NaN, blur = NaN, spread = NaN] =
    match?.slice(1, 5).map(Number) ?? [];
  const color = match?.[5];
  const isShadow = color && [offsetX, offsetY, blur, spread].every(Number.isFinite);
  return isShadow ? { offsetX, offsetY, blur, spread, color } : undefined;
}
