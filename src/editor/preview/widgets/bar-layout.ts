import type { Box, Size } from '../../../model/geometry/box.ts';
import { clampValue } from '../../../model/geometry/component-frame.ts';
import type { Insets } from '../../../model/lvgl/theme-layout.ts';
import { profileIdOf } from '../../../model/lvgl/versions.ts';
import { insetBox } from '../padded-boxes.ts';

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
}

/** Upright bars fill from the bottom. */
export function layoutBar(
  { w, h }: Size,
  pads: Insets,
  values: BarValues,
  versionId?: string,
): BarLayout {
  const isHorizontal = w >= h;
  const track = insetBox({ x: 0, y: 0, w, h }, pads);
  const [from, to] = shownRange(values).map((value) =>
    Math.trunc((isHorizontal ? track.w : track.h) * shareOf(value, values)),
  ) as [number, number];
  // LVGL 8 counts the last pixel of a level bar twice.
  const excess = profileIdOf(versionId) === 'v8' ? 1 : 0;
  return {
    isHorizontal,
    track,
    indicator: isHorizontal
      ? { ...track, x: track.x + from, w: to - from + excess }
      : { ...track, y: track.y + track.h - to, h: to - from },
  };
}

function shownRange({ mode, min, max, value, start }: BarValues): readonly [number, number] {
  const current = clampValue(value, min, max);
  if (mode === 'RANGE') return [clampValue(start, min, current), current];
  return isSymmetrical({ mode, min, max })
    ? [Math.min(0, current), Math.max(0, current)]
    : [min, current];
}

/** Only a range with values on both sides of 0 grows out of its middle. */
export function isSymmetrical({ mode, min, max }: Pick<BarValues, 'mode' | 'min' | 'max'>) {
  return mode === 'SYMMETRICAL' && min < 0 && max > 0;
}

/** A range without length is half full. */
function shareOf(value: number, { min, max }: BarValues): number {
  return max > min ? (value - min) / (max - min) : 0.5;
}
