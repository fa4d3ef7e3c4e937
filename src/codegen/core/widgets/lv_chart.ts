import { clampValue } from '../../../base/clamp-value.ts';
import { chartAxesOf } from '../../../model/widgets/chart-axes.ts';
import { normalizeChartCursors } from '../../../model/widgets/chart-cursors.ts';
import {
  chartPointCount,
  chartSeriesValues,
  parseChartValues,
} from '../../../model/widgets/chart-series.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { ChartAxis, ChartSeries, ChartSide } from '../../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { toByte, toCHexColor } from '../c/c-text.ts';
import { sizeWithRoomInside } from './room-inside.ts';
import { toInt16, toSize } from './whole-numbers.ts';

export function chartContext(widget: WidgetNode, build: BuildContext) {
  const { varName, chartSeries = [] } = widget;
  const props = propsOf(widget, 'lv_chart');
  const isScatter = isScatterChart(widget);
  const series = chartSeries.map((item, index) => ({
    ref: `scr->${varName}_ser${index}`,
    color: toCHexColor(item.color),
    axisEnum: axisEnums[item.axis === 'right' ? 'right' : 'left'],
    points: seriesPoints(item),
  }));
  const longestSeries = Math.max(0, ...series.map(({ points }) => points.length));
  const wantedPoints = chartPointCount(props.point_count, longestSeries);
  // LVGL divides by the number of gaps between the points.
  const pointCount = Math.max(2, toSize(wantedPoints));
  const zoomX = zoomOf(props.zoom_x);
  const zoomY = zoomOf(props.zoom_y);
  const fields = {
    chartType: build.target.lv(`LV_CHART_TYPE_${props.type}`),
    isScatter,
    pointCount,
    divLineH: divisionLines(props.div_line_count_h),
    divLineV: divisionLines(props.div_line_count_v),
    zoomX,
    zoomY,
    isZoomed: zoomX !== undefined || zoomY !== undefined,
    series,
    cursors: cursorsOf(widget, pointCount),
  };
  const size = sizeWithRoomInside(widget, Math.ceil(256 / (zoomX ?? 256)), build);
  // Much faster than two spreads among the fields.
  return Object.assign(fields, size, axisFields(widget, isScatter));
}

export function isScatterChart(widget: WidgetNode): boolean {
  return widget.type === 'lv_chart' && propsOf(widget, 'lv_chart').type === 'SCATTER';
}

const axisEnums: Readonly<Record<ChartSide, string>> = {
  left: 'LV_CHART_AXIS_PRIMARY_Y',
  right: 'LV_CHART_AXIS_SECONDARY_Y',
  bottom: 'LV_CHART_AXIS_PRIMARY_X',
  top: 'LV_CHART_AXIS_SECONDARY_X',
};

/** Only a scatter chart makes use of the x values. */
function seriesPoints({ valuesText = '', xValuesText = '' }: ChartSeries) {
  const values = parseChartValues(valuesText);
  const xValues = chartSeriesValues(xValuesText, values.length);
  return values.map((y, index) => ({ x: toInt16(xValues[index]), y: toInt16(y) }));
}

/** A single line makes LVGL divide by zero. */
function divisionLines(count: number): number {
  const lines = toByte(count);
  return lines === 1 ? 0 : lines;
}

/** Absent: the chart fits its box. */
function zoomOf(wanted: number): number | undefined {
  // With less a chart may lose all its width, by which LVGL divides when it is touched.
  const zoom = clampValue(wanted, 16, 2 ** 16 - 1);
  return zoom === 256 ? undefined : zoom;
}

function axisFields(widget: WidgetNode, isScatter: boolean) {
  const axes = chartAxesOf(widget);
  const rangedSides: readonly ChartSide[] = isScatter
    ? ['left', 'right', 'bottom']
    : ['left', 'right'];
  return {
    ranges: axes.filter(({ axis }) => rangedSides.includes(axis)).map(rangeOfAxis),
    ticks: axes
      .filter(({ enableTick, majorLen = 0, minorLen = 0 }) => enableTick || majorLen || minorLen)
      .map(ticksOfAxis),
  };
}

function rangeOfAxis({ axis, rangeMin, rangeMax }: ChartAxis) {
  return { axisEnum: axisEnums[axis], min: toInt16(rangeMin), max: toInt16(rangeMax, 100) };
}

function ticksOfAxis(axis: ChartAxis) {
  const hasTicks = axis.enableTick === true;
  return {
    axisEnum: axisEnums[axis.axis],
    majorLen: hasTicks ? toInt16(axis.majorLen) : 0,
    minorLen: hasTicks ? toInt16(axis.minorLen) : 0,
    // LVGL draws each of them, visible or not.
    majorCount: toByte(toSize(axis.majorCount)),
    minorCount: toByte(toSize(axis.minorCount)),
    labelEn: hasTicks && axis.enableLabel === true,
    drawSize: toInt16(axis.drawSize),
  };
}

function cursorsOf(
  { varName, chartSeries = [], chartCursors = [] }: WidgetNode,
  pointCount: number,
) {
  const cursors = normalizeChartCursors(chartCursors, chartSeries.length, pointCount);
  return cursors.map(({ color, dir, mode, seriesIndex, pointId, x, y }, index) => ({
    varName: `${varName}_cur${index}`,
    color: toCHexColor(color),
    dirEnum: `LV_DIR_${dir.toUpperCase()}`,
    isPoint: mode === 'point',
    seriesRef: `scr->${varName}_ser${seriesIndex}`,
    pointId,
    x: toInt16(x),
    y: toInt16(y),
  }));
}
