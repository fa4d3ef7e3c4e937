/*
 * Works out how far the axis marks of each chart reach beyond its box, and warns if they run into
 * sibling widgets or past the given area. The reach is estimated for each side from the tick
 * lengths and the size of the labels. A chart whose marks take no room is passed over.
 */
import type { Size } from '../../../model/geometry/box.ts';
import { chartAxesOf } from '../../../model/widgets/chart-axes.ts';
import type { ChartSide } from '../../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { estimateTextWidth, lineHeightFor } from '../../text/text-size.ts';
import { placeInside } from '../overlaps.ts';
import type { FoundIssue } from './found-issue.ts';

/** LVGL 8 draws the marks of a chart's axes around it, where other widgets may stand. */
export function checkChartMarks(
  siblings: readonly WidgetNode[],
  { w, h }: Size,
): readonly Omit<FoundIssue, 'screen'>[] {
  const charts = siblings.filter(({ type }) => type === 'lv_chart');
  return charts.flatMap((chart) => {
    const { left, right, top, bottom } = marksAround(chart);
    if (left + right + top + bottom === 0) return [];
    const marked = {
      x: chart.x - left,
      y: chart.y - top,
      w: left + chart.w + right,
      h: top + chart.h + bottom,
    };
    // Only widgets clear of the chart's own box count, so that an overlap with the chart itself
    // isn't blamed on its marks.
    const covered = siblings.filter(
      (other) =>
        placeInside(other, chart) === 'outside' && placeInside(other, marked) !== 'outside',
    );
    const places = covered.map(({ varName }) => varName);
    // The edge is that of an area starting at 0, 0, so the siblings' positions must be relative to
    // that same area.
    if (placeInside(marked, { x: 0, y: 0, w, h }) !== 'inside') places.push('the edge');
    if (places.length === 0) return [];
    return {
      check: 'overlap',
      severity: 'warning',
      widget: chart,
      message: `${chart.varName} (lv_chart) draws the marks of its axes around its box, over ${places.join(', ')}.`,
      hint: `With widget_update, leave free ${left}px at its left, ${right}px at its right, ${top}px above and ${bottom}px below. Or ask the user to switch the marks off in the properties panel.`,
    };
  });
}

const labelGap = 5;
const labelSize = 14;

/** How far they reach, in pixels. */
function marksAround(chart: WidgetNode): Readonly<Record<ChartSide, number>> {
  const reach = { left: 0, right: 0, top: 0, bottom: 0 };
  for (const axis of chartAxesOf(chart)) {
    const { axis: side, majorLen = 0, minorLen = 0, rangeMax } = axis;
    // Without ticks the side keeps a reach of 0, even if labels are enabled.
    if (!axis.enableTick) continue;
    const labelRoom =
      side === 'left' || side === 'right'
        ? Math.ceil(estimateTextWidth(String(rangeMax), labelSize))
        : lineHeightFor(labelSize);
    // Labels stand beyond the major ticks. With major ticks of 10, minor ones of 5 and a label
    // 24px wide, the left side reaches 10 + 5 + 24 = 39px.
    reach[side] = Math.max(minorLen, majorLen + (axis.enableLabel ? labelGap + labelRoom : 0));
  }
  return reach;
}
