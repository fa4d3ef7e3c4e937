import { clampValue } from '../../../base/clamp-value.ts';
import { colorWithOpa, opaToUnit } from './css-colors.ts';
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
  const shadow = [
    toPx(values.shadow_ofs_x),
    toPx(values.shadow_ofs_y),
    toPx(shadowBlur(toNumber(width, 0))),
    toPx(toNumber(values.shadow_spread, 0) - lostSpread(toNumber(width, 0))),
    colorWithOpa(color, opa) ?? colorWithOpa('#000000', opa),
  ].join(' ');
  return [shadow, ...innerEdges(values)].join(', ');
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

/** LVGL's shadow begins one pixel inside. One sees it where no background and no border covers it. */
function innerEdges(values: StyleValues): readonly string[] {
  const gap = 1 - opaToUnit(values.bg_opa);
  if (gap === 0 || toNumber(values.border_width, 0) > 0) return [];
  const width = Math.max(1, toNumber(values.shadow_width, 0));
  const reach = toNumber(values.shadow_spread, 0) - lostSpread(width) + 0.5;
  const [x, y] = [toNumber(values.shadow_ofs_x, 0), toNumber(values.shadow_ofs_y, 0)];
  const edge = (place: string, offset: number) => {
    const share = clampValue(0.5 + (reach + offset) / width, 0, 1);
    const opa = gap * share * opaToUnit(values.shadow_opa) * 255;
    return `inset ${place} ${colorWithOpa(values.shadow_color ?? '#000000', opa)}`;
  };
  if (x === 0 && y === 0) return [edge('0 0 0 1px', 0)];
  return [edge('0 1px 0', -y), edge('0 -1px 0', y), edge('1px 0 0', -x), edge('-1px 0 0', x)];
}
