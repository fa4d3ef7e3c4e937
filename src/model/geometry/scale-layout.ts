import type { Box, Point } from './box.ts';
import { polarPoint } from './polar-point.ts';

/** More marks can't be told apart on any display, yet a damaged file may ask for billions. */
export const mostMarks = 1000;

/** What an lv_scale shows. */
export interface ScaleSpec {
  readonly mode: ScaleMode;
  readonly width: number;
  readonly height: number;
  readonly totalTickCount: number;
  /** 0: none is a major one. */
  readonly majorTickEvery: number;
  readonly min: number;
  readonly max: number;
  readonly angleRange: number;
  readonly rotation: number;
  readonly labelShow: boolean;
  readonly needleEnable: boolean;
  readonly needleValue: number;
  /** A negative length counts back from the rim. */
  readonly needleLength: number;
}

export type ScaleMode = 'ROUND_INNER' | 'ROUND_OUTER' | StraightMode;
type StraightMode = keyof typeof straightModes;

/** What its styles add. */
export interface ScaleMetrics {
  /** What padding and drawn sides of the border leave, which only round scales keep to. */
  readonly content: Box;
  readonly borderWidth: number;
  readonly padLeft: number;
  readonly padRight: number;
  readonly padTop: number;
  readonly padBottom: number;
  readonly mainArcWidth: number;
  readonly mainLineWidth: number;
  readonly majorLength: number;
  readonly majorWidth: number;
  readonly minorLength: number;
}

/** Where LVGL draws the scale's lines and texts, from the widget's top left corner. */
export interface ScaleGeometry {
  readonly isRound: boolean;
  readonly arc?: ScaleArc;
  readonly line?: Line;
  readonly ticks: readonly ScaleTick[];
  readonly labels: readonly ScaleLabel[];
  readonly needle?: Line;
}

export interface Line {
  readonly x1: number;
  readonly y1: number;
  readonly x2: number;
  readonly y2: number;
}

export interface ScaleArc {
  readonly cx: number;
  readonly cy: number;
  readonly radius: number;
  readonly startDeg: number;
  readonly endDeg: number;
}

export interface ScaleTick extends Line {
  readonly major: boolean;
  readonly value: number;
}

/** `anchor` and `baseline` are those of SVG texts. */
export interface ScaleLabel extends Point {
  readonly text: string;
  readonly anchor: 'start' | 'middle' | 'end';
  readonly baseline: 'hanging' | 'middle' | 'text-after-edge';
}

/** Pixels between the major ticks of a round scale and the middle of their labels. */
const scaleLabelGap = 15;

/** The ticks point down or to the right with `outwards` 1, up or to the left with -1. */
const straightModes = {
  HORIZONTAL_TOP: { isUpright: false, outwards: -1, anchor: 'middle', baseline: 'text-after-edge' },
  HORIZONTAL_BOTTOM: { isUpright: false, outwards: 1, anchor: 'middle', baseline: 'hanging' },
  VERTICAL_LEFT: { isUpright: true, outwards: -1, anchor: 'end', baseline: 'middle' },
  VERTICAL_RIGHT: { isUpright: true, outwards: 1, anchor: 'start', baseline: 'middle' },
} as const;

export function layoutScale(spec: ScaleSpec, metrics: ScaleMetrics): ScaleGeometry {
  const whole = {
    ...spec,
    totalTickCount: Math.trunc(spec.totalTickCount),
    majorTickEvery: Math.trunc(spec.majorTickEvery),
    min: Math.trunc(spec.min),
    max: Math.trunc(spec.max),
    angleRange: Math.trunc(spec.angleRange),
    rotation: Math.trunc(spec.rotation),
  };
  return spec.mode === 'ROUND_INNER' || spec.mode === 'ROUND_OUTER'
    ? layoutRoundScale(whole, metrics)
    : layoutStraightScale(whole, metrics, spec.mode);
}

function layoutRoundScale(spec: ScaleSpec, metrics: ScaleMetrics): ScaleGeometry {
  const { content, majorLength } = metrics;
  const radius = Math.trunc(Math.min(content.w, content.h) / 2);
  const outwards = spec.mode === 'ROUND_OUTER' ? 1 : -1;
  const rim = radius - metrics.mainLineWidth;
  const labelRadius = radius + outwards * (majorLength + scaleLabelGap);

  const pointAt = (mark: ScaleMark, distance: number) => {
    // LVGL turns by whole tenths of a degree.
    const degrees = (shareOf(spec.angleRange * 10, mark) + spec.rotation * 10) / 10;
    return polarPoint(content.x + radius, content.y + radius, distance, degrees);
  };
  const marks = scaleMarks(spec);
  return {
    isRound: true,
    arc: scaleArc(spec, metrics),
    ticks: marks.map((mark) => {
      const length = mark.major ? majorLength : metrics.minorLength;
      return tickOf(mark, pointAt(mark, rim), pointAt(mark, rim + outwards * length));
    }),
    labels: labelledMarks(marks, spec).map((mark) => ({
      ...pointAt(mark, labelRadius),
      text: String(mark.value),
      anchor: 'middle',
      baseline: 'middle',
    })),
    needle: scaleNeedle(spec),
  };
}

/** LVGL draws the arc around the padded box, and leaves the border out. */
function scaleArc(spec: ScaleSpec, metrics: ScaleMetrics): ScaleArc | undefined {
  const { padLeft, padRight, padTop, padBottom, mainArcWidth } = metrics;
  const room = Math.min(spec.width - padLeft - padRight, spec.height - padTop - padBottom);
  const radius = Math.trunc(room / 2);
  if (radius <= 0 || spec.angleRange <= 0) return undefined;
  return {
    cx: padLeft + radius,
    cy: padTop + radius,
    radius: Math.max(0, radius - mainArcWidth / 2),
    startDeg: spec.rotation,
    endDeg: spec.rotation + spec.angleRange,
  };
}

/** LVGL gives a needle only to a scale that is as wide as high. */
function scaleNeedle(spec: ScaleSpec): Line | undefined {
  const { width, height, min, max, angleRange } = spec;
  if (!spec.needleEnable || width !== height) return undefined;
  const degrees = spec.rotation + mapScaleValue(spec.needleValue, min, max, 0, angleRange);
  const length = scaleNeedleLength(spec.needleLength, width);
  const centre = { x: width / 2, y: height / 2 };
  return lineBetween(centre, polarPoint(centre.x, centre.y, length, degrees));
}

/** A negative length counts back from the rim. */
function scaleNeedleLength(length: number, width: number): number {
  const half = Math.trunc(width / 2);
  return length < 0 ? Math.max(0, half + length) : Math.min(half, length);
}

function layoutStraightScale(
  spec: ScaleSpec,
  metrics: ScaleMetrics,
  mode: StraightMode,
): ScaleGeometry {
  const { isUpright, outwards, anchor, baseline } = straightModes[mode];
  const { borderWidth: border, majorLength } = metrics;
  const left = metrics.padLeft + border;
  const right = spec.width - metrics.padRight - border;
  const top = metrics.padTop + border;
  const bottom = spec.height - metrics.padBottom - border;

  // LVGL draws upright scales one pixel further left.
  const near = isUpright ? left - 1 : top;
  const far = isUpright ? right - 2 : bottom - 1;
  const base = (outwards === 1 ? near : far) + Math.trunc(metrics.mainLineWidth / 2);

  const pointAt = (mark: ScaleMark, distance: number) => {
    const across = base + outwards * distance;
    const isLast = mark.index === mark.lastIndex;
    return isUpright
      ? { x: across, y: isLast ? top : bottom - 1 - shareOf(bottom - top, mark) }
      : { x: isLast ? right - 1 : left + shareOf(right - left, mark), y: across };
  };
  // The line covers the first and the last tick, which stand out by half their width.
  const overhang = Math.trunc(metrics.majorWidth / 2);
  const marks = scaleMarks(spec);
  return {
    isRound: false,
    line: isUpright
      ? { x1: base, y1: top - overhang, x2: base, y2: bottom - 1 + overhang }
      : { x1: left - overhang, y1: base, x2: right - 1 + overhang, y2: base },
    ticks: marks.map((mark) => {
      const length = mark.major ? majorLength : metrics.minorLength;
      return tickOf(mark, pointAt(mark, 0), pointAt(mark, length));
    }),
    labels: labelledMarks(marks, spec).map((mark) => ({
      ...pointAt(mark, majorLength),
      text: String(mark.value),
      anchor,
      baseline,
    })),
  };
}

/** A tick before it has a place. */
interface ScaleMark {
  readonly index: number;
  readonly lastIndex: number;
  readonly major: boolean;
  readonly value: number;
}

function scaleMarks({ totalTickCount, majorTickEvery, min, max }: ScaleSpec): ScaleMark[] {
  if (totalTickCount < 2) return [];
  const lastIndex = Math.min(totalTickCount, mostMarks) - 1;
  return Array.from({ length: lastIndex + 1 }, (_, index) => ({
    index,
    lastIndex,
    major: majorTickEvery > 0 && index % majorTickEvery === 0,
    value: mapScaleValue(index, 0, lastIndex, min, max),
  }));
}

function labelledMarks(marks: readonly ScaleMark[], spec: ScaleSpec): ScaleMark[] {
  return spec.labelShow ? marks.filter((mark) => mark.major) : [];
}

/** How much of a whole length or angle lies before the mark. */
function shareOf(whole: number, { index, lastIndex }: ScaleMark): number {
  return Math.trunc((index * whole) / lastIndex);
}

/** Carries a value from one range to another: whole numbers, and nothing beyond the ends. */
function mapScaleValue(
  value: number,
  minIn: number,
  maxIn: number,
  minOut: number,
  maxOut: number,
): number {
  if (value <= minIn) return minOut;
  if (value >= maxIn) return maxOut;
  return Math.trunc(((value - minIn) * (maxOut - minOut)) / (maxIn - minIn)) + minOut;
}

function tickOf({ major, value }: ScaleMark, from: Point, to: Point): ScaleTick {
  return { ...lineBetween(from, to), major, value };
}

function lineBetween(from: Point, to: Point): Line {
  return { x1: from.x, y1: from.y, x2: to.x, y2: to.y };
}
