/*
 * Translates the LVGL style of a line or an arc into the stroke properties of an SVG shape,
 * picking the values by the given prefix.
 */
import { readColor } from '../../../model/styles/read-color.ts';
import { opaToUnit } from './css-colors.ts';
import { toNumber } from './numbers.ts';

export interface SvgStroke {
  readonly fill: 'none';
  readonly stroke: string;
  readonly strokeWidth: number;
  readonly strokeOpacity: number;
  readonly strokeLinecap: 'round' | 'butt';
  readonly strokeDasharray?: string;
}

/** How LVGL's lines and arcs are drawn in SVG. `read` gives the part's style values. */
export function svgStrokeFromStyle(
  prefix: 'line' | 'arc',
  read: (property: string) => unknown,
  defaultColor = 'none',
): SvgStroke {
  // Dashes need both a width and a gap above 0, and an arc gets none. Otherwise `strokeDasharray`
  // is left out altogether, since spreading `false` adds nothing.
  const dash = toNumber(read('line_dash_width'), 0);
  const gap = toNumber(read('line_dash_gap'), 0);
  return {
    fill: 'none',
    stroke: readColor(read(`${prefix}_color`)) ?? defaultColor,
    strokeWidth: toNumber(read(`${prefix}_width`), 0),
    strokeOpacity: opaToUnit(read(`${prefix}_opa`)),
    strokeLinecap: read(`${prefix}_rounded`) === true ? 'round' : 'butt',
    ...(prefix === 'line' && dash > 0 && gap > 0 && { strokeDasharray: `${dash} ${gap}` }),
  };
}
