import type { ChartCursor } from './widget-lists.ts';

/** LVGL's direction bits: a cursor draws a line from its place to each of these sides. */
export const chartDirFlags = {
  left: 1,
  right: 2,
  top: 4,
  bottom: 8,
  hor: 3,
  ver: 12,
  all: 15,
} as const;

export type ChartDir = keyof typeof chartDirFlags;

/** A cursor whose every field fits its chart. */
export interface NormalChartCursor extends ChartCursor {
  readonly dir: ChartDir;
  readonly mode: 'point' | 'pos';
  readonly x: number;
  readonly y: number;
  readonly seriesIndex: number;
  readonly pointId: number;
}

/** Leaves out the cursors of points on a chart that has no series. */
export function normalizeChartCursors(
  cursors: readonly ChartCursor[],
  seriesCount: number,
  pointCount: number,
): readonly NormalChartCursor[] {
  return cursors
    .map((cursor): NormalChartCursor => ({
      ...cursor,
      dir: isChartDir(cursor.dir) ? cursor.dir : 'all',
      mode: cursor.mode === 'point' ? 'point' : 'pos',
      x: Math.round(cursor.x ?? 0),
      y: Math.round(cursor.y ?? 0),
      seriesIndex: toIndex(cursor.seriesIndex, seriesCount),
      pointId: toIndex(cursor.pointId, pointCount),
    }))
    .filter((cursor) => cursor.mode === 'pos' || seriesCount > 0);
}

function isChartDir(dir?: string): dir is ChartDir {
  return dir !== undefined && Object.hasOwn(chartDirFlags, dir);
}

function toIndex(value = 0, count: number): number {
  return Math.max(0, Math.min(Math.trunc(value) || 0, count - 1));
}
