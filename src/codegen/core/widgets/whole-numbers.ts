import { clampValue } from '../../../base/clamp-value.ts';
import type { BuildContext } from '../build-context.ts';

// Numbers as LVGL can take them. Opening a project doesn't look into the lists of its widgets, and
// of a number that is too great for its type LVGL would get the remainder.

const maxInt16 = 2 ** 15 - 1;
const maxInt32 = 2 ** 31 - 1;

/** A widget's place or size. */
export function toPixels(value: unknown, { target }: BuildContext): number {
  const { maxPixels } = target.traits;
  return toWhole(value, 0, -maxPixels, maxPixels);
}

/** A coordinate in a widget. */
export function toInt16(value: unknown, fallback = 0): number {
  return toWhole(value, fallback, -maxInt16, maxInt16);
}

/** A size or a count, which is never below 0. */
export function toSize(value: unknown, fallback = 0): number {
  return toWhole(value, fallback, 0, maxInt16);
}

export function toInt32(value: unknown, fallback = 0): number {
  return toWhole(value, fallback, -maxInt32, maxInt32);
}

/** Milliseconds. What is below 0 would be a speed for LVGL 9, which may then divide by zero. */
export function toDuration(value: unknown, fallback = 0): number {
  return toWhole(value, fallback, 0, maxInt32);
}

/** From 0 to 359 degrees: LVGL knows no angles below 0. */
export function toDirection(value: unknown, fallback = 0): number {
  return ((toInt32(value, fallback) % 360) + 360) % 360;
}

function toWhole(value: unknown, fallback: number, min: number, max: number): number {
  const number = Math.round(Number(value ?? fallback));
  return Number.isNaN(number) ? fallback : clampValue(number, min, max);
}
