import { mapValueClamped } from '../../../model/geometry/map-value.ts';
import { type Line, mostMarks } from '../../../model/geometry/scale-layout.ts';
import type { ChartAxis } from '../../../model/widgets/widget-lists.ts';
import { axisRange, type ChartLayout, type ChartSpec, shareOf } from './chart-layout.ts';

/** Lines lie between pixels, so that an odd width doesn't blur them. */
export interface ChartTick extends Line {
  readonly label?: TickLabel;
}

/** A text of one line, which begins, ends or has its middle at x. */
export interface TickLabel {
  readonly text: string;
  readonly x: number;
  readonly top: number;
  readonly anchor: 'start' | 'middle' | 'end';
}

export interface TickStyle {
  readonly lineWidth: number;
  readonly lineHeight: number;
  /** Between a tick and its label, by side. */
  readonly gaps: Readonly<Record<ChartAxis['axis'], number>>;
}

/** The ticks stand around the widget and point away from it. */
export function chartTicks(
  axis: ChartAxis,
  spec: ChartSpec,
  layout: ChartLayout,
  style: TickStyle,
): readonly ChartTick[] {
  const { majorCount = 0, minorCount = 0 } = axis;
  const stepCount = Math.min(mostMarks, (majorCount - 1) * minorCount);
  if (!axis.enableTick || stepCount <= 0) return [];
  const isUpright = axis.axis === 'left' || axis.axis === 'right';
  const place = isUpright ? uprightTick : flatTick;
  const ticks = Array.from({ length: stepCount + 1 }, (_, index) => {
    const isMajor = index % minorCount === 0;
    const length = (isMajor ? axis.majorLen : axis.minorLen) ?? 0;
    const tick = place({ axis, spec, layout, style, length, index, stepCount });
    return { ...tick, label: isMajor && axis.enableLabel ? tick.label : undefined };
  });
  // A zoomed chart has more of them than fit beside the widget.
  return ticks.filter(({ x1, y1 }) => (isUpright ? y1 < spec.h : x1 < spec.w));
}

interface TickRequest {
  readonly axis: ChartAxis;
  readonly spec: ChartSpec;
  readonly layout: ChartLayout;
  readonly style: TickStyle;
  readonly length: number;
  readonly index: number;
  readonly stepCount: number;
}

function uprightTick({ axis, spec, layout, style, length, index, stepCount }: TickRequest) {
  const { plot } = layout;
  const isLeft = axis.axis === 'left';
  const y = plot.y + shareOf(plot.h - style.lineWidth, index, stepCount + 1);
  const outwards = isLeft ? -1 : 1;
  const start = isLeft ? -1 : spec.w;
  const end = start + outwards * length;
  const { min, max } = axisRange(spec.axes, axis.axis);
  const label: TickLabel = {
    text: String(mapValueClamped(stepCount - index, 0, stepCount, min, max)),
    x: end + outwards * style.gaps[axis.axis],
    top: y - Math.trunc(style.lineHeight / 2),
    anchor: isLeft ? 'end' : 'start',
  };
  return { x1: start, y1: y, x2: end, y2: y, label };
}

function flatTick({ axis, spec, layout, style, length, index, stepCount }: TickRequest) {
  const isBottom = axis.axis === 'bottom';
  const { plot, blockWidth } = layout;
  // The ticks of a bar chart stand under the middle of the first and of the last point.
  const indent = spec.type === 'BAR' ? Math.trunc(blockWidth / 2) : 0;
  const width = spec.type === 'BAR' ? plot.w - blockWidth : plot.w;
  const x = plot.x + indent + shareOf(width - style.lineWidth, index, stepCount + 1);
  const start = isBottom ? spec.h : -1;
  const end = isBottom ? start + length : start - length;
  const gap = style.gaps[axis.axis];
  const { min, max } = axisRange(spec.axes, axis.axis);
  const value =
    spec.type === 'SCATTER'
      ? mapValueClamped(index, 0, stepCount, min, max)
      : Math.trunc(index / (axis.minorCount ?? 1));
  const label: TickLabel = {
    text: String(value),
    x,
    top: isBottom ? end + gap : end - gap - style.lineHeight,
    anchor: 'middle',
  };
  return { x1: x, y1: start, x2: x, y2: end, label };
}
