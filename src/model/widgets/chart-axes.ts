import type { ChartAxis, ChartSide } from './widget-lists.ts';

export const chartAxisSides: readonly ChartSide[] = ['left', 'right', 'bottom', 'top'];

export function createDefaultChartAxes(): readonly ChartAxis[] {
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
