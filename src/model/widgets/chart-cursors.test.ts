/*
 * Checks how cursors with unknown, missing or outlying fields are fitted to the series and points
 * of a chart.
 */
import { expect, test } from 'vitest';
import { normalizeChartCursors } from './chart-cursors.ts';

const onPoint = { color: '#F44336', dir: 'up', mode: 'point', seriesIndex: 7, pointId: -1 };
const free = { color: '#F44336', dir: 'hor', mode: 'somewhere', x: 1.6, y: 2 };

test('cursors are brought into the bounds of their chart', () => {
  // With 2 series the index 7 is cut to 1, the point -1 is raised to 0, and 1.6 is rounded to 2.
  expect(normalizeChartCursors([onPoint, free], 2, 10)).toEqual([
    { ...onPoint, dir: 'all', x: 0, y: 0, seriesIndex: 1, pointId: 0 },
    { ...free, mode: 'pos', x: 2, seriesIndex: 0, pointId: 0 },
  ]);
});

test('a chart without series keeps only the cursors that need none', () => {
  expect(normalizeChartCursors([onPoint, free], 0, 0).map((cursor) => cursor.dir)).toEqual(['hor']);
});
