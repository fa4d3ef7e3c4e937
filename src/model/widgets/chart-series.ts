import { mapSame } from '../../base/lists.ts';
import { defaultChartAxes } from './chart-axes.ts';
import type { ChartSeries } from './widget-lists.ts';
import type { WidgetNode } from './widget-node.ts';

/** The values of a new series. */
export const defaultChartValuesText = '10,20,30,40,50,25,60,35,45,20';

/** Drops whatever is no number. */
export function parseChartValues(text: string): readonly number[] {
  const pieces = text.split(',').map((piece) => piece.trim());
  return pieces
    .filter((piece) => piece !== '')
    .map(Number)
    .filter(Number.isFinite);
}

export function longestSeriesLength(series: readonly ChartSeries[] = []): number {
  return Math.max(0, ...series.map(({ valuesText = '' }) => parseChartValues(valuesText).length));
}

/** Room for every value of the longest series. */
export function chartPointCount(pointCount: number | undefined, longestSeries: number): number {
  return Math.max(1, pointCount ?? (longestSeries || 10), longestSeries);
}

/** The values of a series. Where the text has too few, the index stands in. */
export function chartSeriesValues(valuesText: string, count: number): readonly number[] {
  const values = parseChartValues(valuesText);
  return Array.from({ length: count }, (_, index) => values[index] ?? index);
}

/** Points of a scatter chart need x values as well: a chart that becomes one gets them. */
export function keepScatterValues(
  widget: WidgetNode,
  patch: Partial<WidgetNode>,
): Partial<WidgetNode> {
  const isScatter = ({ properties }: Partial<WidgetNode>) => properties?.type === 'SCATTER';
  const { type, chartSeries, chartAxes = defaultChartAxes } = { ...widget, ...patch };
  if (type !== 'lv_chart' || !chartSeries || isScatter(widget) || !isScatter(patch)) return patch;
  const { rangeMin = 0, rangeMax = 100 } = chartAxes.find(({ axis }) => axis === 'bottom') ?? {};
  return { ...patch, chartSeries: fillScatterXValues(chartSeries, rangeMin, rangeMax) };
}

/** Gives x values between `min` and `max` to series that lack them. */
export function fillScatterXValues(
  series: readonly ChartSeries[],
  min: number,
  max: number,
): readonly ChartSeries[] {
  const toXValuesText = (percents: readonly number[]) =>
    percents.map((percent) => Math.round(min + (percent / 100) * (max - min))).join();

  return mapSame(series, (item) => {
    if (item.xValuesText?.trim()) return item;
    if (item.valuesText.trim() === defaultChartValuesText) {
      return {
        ...item,
        valuesText: scatterYValues.join(),
        xValuesText: toXValuesText(scatterXPercents),
      };
    }
    const percents = parseChartValues(item.valuesText).map(
      (_, i, { length }) => (i / Math.max(length - 1, 1)) * 100,
    );
    return percents.length === 0 ? item : { ...item, xValuesText: toXValuesText(percents) };
  });
}

// Values that look like measurements, where a straight line would look like an error.
const scatterXPercents = [8, 15, 25, 32, 45, 52, 61, 70, 82, 95];
const scatterYValues = [20, 35, 28, 55, 42, 68, 50, 75, 60, 88];
