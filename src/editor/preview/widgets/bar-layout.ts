import { clampValue } from '../../../base/clamp-value.ts';
import type { Box, Size } from '../../../model/geometry/box.ts';
import { insetBox, type Insets } from '../../../model/geometry/insets.ts';
import type { DrawingTraits } from '../drawing-traits.ts';

/** What a bar or a slider shows. */
export interface BarValues {
  readonly mode: string;
  readonly min: number;
  readonly max: number;
  readonly value: number;
  /** Where a range begins. */
  readonly start: number;
}

export interface BarLayout {
  readonly isHorizontal: boolean;
  /** The room that is filled at the greatest value. */
  readonly track: Box;
  readonly indicator: Box;
  /** Too short: LVGL draws none. */
  readonly isEmpty: boolean;
}

/** Upright bars fill from the bottom. */
export function layoutBar(
  { w, h }: Size,
  pads: Insets,
  values: BarValues,
  { lengthensLevelBars }: DrawingTraits,
): BarLayout {
  const isHorizontal = w >= h;
  const track = insetBox({ x: 0, y: 0, w, h }, pads);
  const length = isHorizontal ? track.w : track.h;
  const { min, max } = values;
  const pixelsTo = (value: number) => Math.trunc((length * (value - min)) / (max - min));
  const { low, high } = shownRange(values);
  // A range without length is half full.
  const [from, to] = max > min ? [pixelsTo(low), pixelsTo(high)] : [0, Math.trunc(length / 2)];
  const excess = lengthensLevelBars ? 1 : 0;
  const indicator = isHorizontal
    ? { ...track, x: track.x + from, w: to - from + excess }
    : { ...track, y: track.y + track.h - to, h: to - from };
  const isEmpty = !isSymmetrical(values) && (isHorizontal ? indicator.w : indicator.h) <= 1;
  return { isHorizontal, track, indicator, isEmpty };
}

function shownRange({ mode, min, max, value, start }: BarValues): { low: number; high: number } {
  const current = clampValue(value, min, max);
  if (mode === 'RANGE') return { low: clampValue(start, min, current), high: current };
  return isSymmetrical({ mode, min, max })
    ? { low: Math.min(0, current), high: Math.max(0, current) }
    : { low: min, high: current };
}

/** Only a range with values on both sides of 0 grows out of its middle. */
export function isSymmetrical({ mode, min, max }: Pick<BarValues, 'mode' | 'min' | 'max'>) {
  return mode === 'SYMMETRICAL' && min < 0 && max > 0;
}
