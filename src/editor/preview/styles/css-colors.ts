/**
 * The colour as "#rrggbb". Nothing for any other text: in CSS it could do more than colour
 * something. The generated code reads colours the same way.
 */
export function readColor(value: unknown): string | undefined {
  if (typeof value !== 'string') return undefined;
  const digits = /^(?:#|0x)?([\da-f]{3}|[\da-f]{6})$/i.exec(value.trim())?.[1];
  if (!digits) return undefined;
  return `#${digits.length === 3 ? digits.replace(/./g, '$&$&') : digits}`;
}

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
