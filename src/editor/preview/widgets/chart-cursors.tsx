/*
 * Draws each cursor of a chart as a horizontal line, a vertical line or both, with a dot where the
 * LVGL version has one. The cursors are first normalized against the number of series and points,
 * then `placeOf` finds where each stands, either at its own coordinates or at a value that
 * `layoutChart` has placed. Direction flags decide how far the lines run from there.
 */
import { Fragment } from 'react';
import type { Point } from '../../../model/geometry/box.ts';
import { readColor } from '../../../model/styles/read-color.ts';
import type { NormalChartCursor } from '../../../model/widgets/chart-cursors.ts';
import { chartDirFlags, normalizeChartCursors } from '../../../model/widgets/chart-cursors.ts';
import type { ChartProps } from './chart-axes.tsx';
import { ChartLayer } from './chart-layer.tsx';
import type { ChartLayout } from './chart-layout.ts';
import { PixelLine } from './pixel-line.tsx';

/** Lines that mark a place, or a point of a series. */
export function ChartCursors({ look, spec, layout }: ChartProps) {
  const { series, w, h } = spec;
  const cursors = normalizeChartCursors(
    look.widget.chartCursors ?? [],
    series.length,
    layout.pointCount,
  );
  if (cursors.length === 0) return null;
  const lineStroke = look.stroke('line', 'cursor');
  // Half the dot's width in whole pixels; 0 means no dot. A width of 7 gives 3, and the circle
  // adds half a pixel to radius and centre, so it spans 7 pixels around the middle of the marked
  // one.
  const half = look.traits.dotsChartCursors ? Math.trunc(look.number('width', 'cursor') / 2) : 0;
  return (
    <ChartLayer size={spec}>
      {cursors.map((cursor, index) => {
        const place = placeOf(cursor, layout, spec.type === 'BAR');
        // A cursor can name a point for which its series has no value.
        if (!place) return null;
        const { x, y } = place;
        const flags = chartDirFlags[cursor.dir];
        const stroke = { ...lineStroke, stroke: readColor(cursor.color) ?? 'none' };
        // A side that isn't reached ends the line at the cursor: at x 50 in a width of 220,
        // reaching only right draws from 50 to 220.
        const reaches = (side: 'left' | 'right' | 'top' | 'bottom') =>
          (flags & chartDirFlags[side]) !== 0;
        return (
          <Fragment key={index}>
            {(flags & chartDirFlags.hor) !== 0 && (
              <PixelLine
                x1={reaches('left') ? 0 : x}
                x2={reaches('right') ? w : x}
                y1={y}
                y2={y}
                stroke={stroke}
              />
            )}
            {(flags & chartDirFlags.ver) !== 0 && (
              <PixelLine
                x1={x}
                x2={x}
                y1={reaches('top') ? 0 : y}
                y2={reaches('bottom') ? h : y}
                stroke={stroke}
              />
            )}
            {half > 0 && (
              <circle
                cx={x + 0.5}
                cy={y + 0.5}
                r={half + 0.5}
                fill={stroke.stroke}
                fillOpacity={stroke.strokeOpacity}
              />
            )}
          </Fragment>
        );
      })}
    </ChartLayer>
  );
}

function placeOf(
  { mode, x, y, seriesIndex, pointId }: NormalChartCursor,
  { points, barWidth }: ChartLayout,
  isBarChart: boolean,
): Point | undefined {
  if (mode === 'pos') return { x, y };
  const point = points[seriesIndex]?.[pointId];
  // The layout holds the top left of a bar, so half its width leads to the middle: a bar at 60
  // that is 40 wide is marked at 80.
  return point && { x: point.x + (isBarChart ? Math.trunc(barWidth / 2) : 0), y: point.y };
}
