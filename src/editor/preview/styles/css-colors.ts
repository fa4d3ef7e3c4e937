import { readColor } from '../../../model/styles/read-color.ts';

/** With an LVGL opacity, as long as there is one. */
export function colorWithOpa(color: unknown, opa: unknown): string | undefined {
  const solid = readColor(color);
  return solid && opa !== undefined ? hexToRgba(solid, opaToUnit(opa)) : solid;
}

/** A "#rrggbb" colour with an opacity from 0 to 1. */
function hexToRgba(color: string, opacity: number): string {
  const channels = [1, 3, 5].map((at) => Number.parseInt(color.slice(at, at + 2), 16));
  return `rgba(${channels.join(', ')}, ${opacity})`;
}

/** LVGL's opacity, 0 to 255, as CSS has it. */
export function opaToUnit(opa: unknown): number {
  const unit = Number(opa ?? NaN) / 255;
  return Number.isFinite(unit) ? Math.min(1, Math.max(0, unit)) : 1;
}
