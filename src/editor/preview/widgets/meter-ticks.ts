/*
 * Works out where the ticks of a meter scale stand, how they look and which of them have a number.
 * `rangeOf` settles the range first, for ticks and for single values alike, so that needles and
 * arcs agree with the scale. Each tick then starts with its plain look, major or minor, and passes
 * through the scale lines in their order.
 */
import type { Point } from '../../../model/geometry/box.ts';
import { mapValueClamped } from '../../../model/geometry/map-value.ts';
import { polarPoint } from '../../../model/geometry/polar-point.ts';
import { type Line, mostMarks } from '../../../model/geometry/scale-layout.ts';
import { mixColors } from '../../../model/styles/mix-colors.ts';
import type { MeterIndicator, MeterScale } from '../../../model/widgets/widget-lists.ts';

/** The circle that something stands on. */
export interface MeterRim {
  readonly centre: Point;
  readonly radius: number;
}

export interface MeterTick extends Line {
  readonly width: number;
  readonly color: string;
  /** Stands at the middle of its text. */
  readonly label?: Point & { readonly text: string };
}

/** The direction of a value in degrees, clockwise from the right. */
export function meterValueToAngle(scale: MeterScale, value = 0): number {
  // Values outside the range stop at its ends. With LVGL's own range, 50 gives 135 + 135 = 270
  // degrees.
  const { min, max, angleRange, rotation } = rangeOf(scale);
  return mapValueClamped(value, min, max, rotation, rotation + angleRange);
}

/** LVGL's own range applies where the scale's is switched off. */
function rangeOf({ rangeEnabled = true, ...scale }: MeterScale): MeterRange {
  return rangeEnabled ? scale : { min: 0, max: 100, angleRange: 270, rotation: 135 };
}

type MeterRange = Pick<MeterScale, 'min' | 'max' | 'angleRange' | 'rotation'>;

/** `lines` are the indicators that colour ticks of this scale. */
export function meterTicks(
  scale: MeterScale,
  lines: readonly MeterIndicator[],
  { centre, radius }: MeterRim,
): readonly MeterTick[] {
  const { min, max, angleRange, rotation } = rangeOf(scale);
  // LVGL needs a gap between two ticks.
  const lastIndex = Math.min(mostMarks, Math.max(2, scale.ticksCount)) - 1;
  // Zero stands for no major ticks, and so for no numbers either.
  const majorNth = scale.majorEnabled === false ? 0 : scale.majorNth;
  return Array.from({ length: lastIndex + 1 }, (_, index) => {
    const isMajor = majorNth > 0 && index % majorNth === 0;
    const value = mapValueClamped(index, 0, lastIndex, min, max);
    // Angles are cut to tenths of a degree: with eight ticks over 270 degrees, the second lies
    // 2700 / 7 = 385 tenths, or 38.5 degrees, behind the first.
    const tenths = Math.trunc((index * angleRange * 10) / lastIndex) + rotation * 10;
    // A distance below zero would come out on the other side of the centre, so it ends there.
    const pointAt = (distance: number) =>
      polarPoint(centre.x, centre.y, Math.max(0, distance), tenths / 10);
    const inner = radius - (isMajor ? scale.majorHei : scale.ticksHei);
    const [from, to] = [pointAt(radius), pointAt(inner)];
    const plain = isMajor
      ? { width: scale.majorWidth, color: scale.majorTickColor }
      : { width: scale.ticksWidth, color: scale.tickColor };
    // Where scale lines overlap, their width changes add up, while the last one decides the
    // colour.
    return {
      x1: from.x,
      y1: from.y,
      x2: to.x,
      y2: to.y,
      ...lines.reduce((look, line) => colouredBy(line, look, value, { min, max }), plain),
      label: isMajor ? { ...pointAt(inner - scale.labelGap), text: String(value) } : undefined,
    };
  });
}

type TickLook = Pick<MeterTick, 'width' | 'color'>;

/**
 * Checks neither the kind of the indicator nor its scale, so the caller has to choose the lines.
 * Both ends of the range are coloured.
 */
function colouredBy(
  { startValue = 0, endValue = 0, color = '', ...line }: MeterIndicator,
  look: TickLook,
  value: number,
  { min, max }: Pick<MeterRange, 'min' | 'max'>,
): TickLook {
  if (value < startValue || value > endValue) return look;
  // The gradient spans the line's own range or the whole scale: from 0 to 50 on a scale to 100,
  // the value 25 is halfway through the first but only a quarter through the second.
  const [from, to] = line.localGrad ? [startValue, endValue] : [min, max];
  return {
    width: Math.max(0, look.width + (line.widthMod ?? 0)),
    color: mixColors(
      color,
      line.secondaryColor ?? color,
      mapValueClamped(value, from, to, 0, 255) / 255,
    ),
  };
}
