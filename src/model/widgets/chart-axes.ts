import type { ChartAxis, ChartSide } from './widget-lists.ts';
import type { WidgetNode } from './widget-node.ts';

export const chartAxisSides: readonly ChartSide[] = ['left', 'right', 'bottom', 'top'];

function createDefaultChartAxes(): readonly ChartAxis[] {
  return chartAxisSides.map((axis) => ({
    axis,
    rangeMin: 0,
    rangeMax: 100,
    enableTick: true,
    enableLabel: true,
    majorLen: 5,
    minorLen: 10,
    majorCount: 5,
    minorCount: 4,
    drawSize: 40,
  }));
}

/** Read in place of the axes that a chart lacks. */
export const defaultChartAxes = createDefaultChartAxes();

/** Of a new chart. Longer minor marks would run through the numbers beside them. */
export const newChartAxes: readonly ChartAxis[] = defaultChartAxes.map((axis) => ({
  ...axis,
  majorLen: 10,
  minorLen: 5,
}));

/** The axes as they are drawn. A chart without any may have the range of older projects. */
export function chartAxesOf({ chartAxes = [], properties }: WidgetNode): readonly ChartAxis[] {
  if (chartAxes.length === 0) {
    const { range_min: min, range_max: max } = properties;
    return [{ axis: 'left', rangeMin: numberOrNone(min), rangeMax: numberOrNone(max) }];
  }
  return chartAxes
    .filter(({ axis }) => chartAxisSides.includes(axis))
    .map((axis) => ({ ...defaultChartAxes[0], ...axis }));
}

function numberOrNone(value: unknown): number | undefined {
  return typeof value === 'number' ? value : undefined;
}
