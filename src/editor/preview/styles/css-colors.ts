import { channelsOf } from '../../../model/styles/color-channels.ts';
import { readColor } from '../../../model/styles/read-color.ts';

/** With an LVGL opacity, as long as there is one. */
export function colorWithOpa(color: unknown, opa: unknown): string | undefined {
  const solid = readColor(color);
  return solid && opa !== undefined
    ? `rgba(${channelsOf(solid).join(', ')}, ${opaToUnit(opa)})`
    : solid;
}

/** LVGL's opacity, 0 to 255, as CSS has it. */
export function opaToUnit(opa: unknown): number {
  const unit = Number(opa ?? NaN) / 255;
  return Number.isFinite(unit) ? Math.min(1, Math.max(0, unit)) : 1;
}
