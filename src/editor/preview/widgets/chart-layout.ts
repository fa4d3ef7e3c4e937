import { clampValue } from '../../../base/clamp-value.ts';
import type { Box, Point, Size } from '../../../model/geometry/box.ts';
import { mapValueClamped } from '../../../model/geometry/map-value.ts';
import {
  chartPointCount,
  chartSeriesValues,
  parseChartValues,
} from '../../../model/widgets/chart-series.ts';
import type { ChartAxis, ChartSeries, ChartSide } from '../../../model/widgets/widget-lists.ts';

/** What a chart shows, in LVGL's whole pixels from the widget's corner. */
export interface ChartSpec extends Size {
  readonly type: string;
  readonly series: readonly ChartSeries[];
  readonly axes: readonly ChartAxis[];
  readonly pointCount?: number;
  /** Inside the border and padding. */
  readonly room: Box;
  /** 256 is the whole chart. */
  readonly zoom: Point;
  /** Between the bars of neighbouring points, and between those of one point. */
  readonly gaps: { readonly points: number; readonly bars: number };
  /** Values beyond the range of their axis stand at its end. Those of scatter charts always do. */
  readonly keepsToRange?: boolean;
}

export interface ChartLayout {
  /** Reaches beyond the widget when the chart is zoomed. */
  readonly plot: Box;
  readonly pointCount: number;
  /** A place for each value, by series: the top left of a bar, else the middle of a point. */
  readonly points: readonly (readonly Point[])[];
  readonly barWidth: number;
  /** The bars of one point with the gaps between them. */
  readonly blockWidth: number;
}

export function layoutChart(spec: ChartSpec): ChartLayout {
  const { series, room, zoom, gaps } = spec;
  const plot = { ...room, w: zoomed(room.w, zoom.x), h: zoomed(room.h, zoom.y) };
  const values = series.map(({ valuesText = '' }) => parseChartValues(valuesText));
  const longest = Math.max(0, ...values.map(({ length }) => length));
  // LVGL can't draw a chart of a single point, and keeps their number in 16 bits.
  const pointCount = Math.min(0xffff, Math.max(2, chartPointCount(spec.pointCount, longest)));
  const gap = zoomed(gaps.points, zoom.x);
  const blockWidth = Math.trunc((plot.w - (pointCount - 1) * gap) / pointCount);
  const barGap = zoomed(gaps.bars, zoom.x);
  const barsWidth = blockWidth - (series.length - 1) * barGap;
  const barWidth = Math.max(1, Math.trunc(barsWidth / Math.max(1, series.length)));

  const xOf = (item: ChartSeries, seriesIndex: number) => {
    if (spec.type === 'BAR') {
      const first = seriesIndex * (barWidth + barGap);
      return (index: number) => first + shareOf(plot.w - blockWidth, index, pointCount);
    }
    if (spec.type !== 'SCATTER') return (index: number) => shareOf(plot.w, index, pointCount);
    const { min, max } = axisRange(spec.axes, 'bottom');
    const xValues = chartSeriesValues(item.xValuesText ?? '', pointCount);
    return (index: number) => mapValueClamped(xValues[index] ?? index, min, max, 0, plot.w);
  };
  const points = series.map((item, seriesIndex) => {
    const { min, max } = axisRange(spec.axes, item.axis === 'right' ? 'right' : 'left');
    const toX = xOf(item, seriesIndex);
    const isKept = spec.keepsToRange || spec.type === 'SCATTER';
    return (values[seriesIndex] ?? []).map((value, index) => ({
      x: plot.x + toX(index),
      y: plot.y + plot.h - heightOf(isKept ? clampValue(value, min, max) : value, min, max, plot.h),
    }));
  });
  return { plot, pointCount, points, barWidth, blockWidth };
}

function zoomed(length: number, zoom: number): number {
  return Math.trunc((length * zoom) / 256);
}

/** How much of a length lies before one of several marks that stand all along it. */
export function shareOf(length: number, index: number, count: number): number {
  return Math.trunc((length * index) / Math.max(1, count - 1));
}

export function axisRange(axes: readonly ChartAxis[], side: ChartSide) {
  const { rangeMin = 0, rangeMax = 100 } = axes.find(({ axis }) => axis === side) ?? {};
  return { min: rangeMin, max: rangeMax };
}

function heightOf(value: number, min: number, max: number, height: number): number {
  return max === min ? height / 2 : Math.trunc(((Math.round(value) - min) * height) / (max - min));
}
