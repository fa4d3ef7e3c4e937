import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import { shownLinePoints } from './line-points.ts';
import type { WidgetNode } from './widget-node.ts';

const box = [
  [0, 0],
  [100, 40],
];

test.each<[Partial<WidgetNode>, number[][]]>([
  [
    { properties: { points: ' 1,2 ; 3 , 4;5;6,;' } },
    [
      [1, 2],
      [3, 4],
      [6, 0],
    ],
  ],
  [{ properties: { points: '7,8' } }, box],
  [{ linePoints: [{ x: 1, y: 1 }] }, box],
  [{}, box],
])('a line with %j runs through %j', (fields, points) => {
  const shown = shownLinePoints(aWidget('lv_line', fields));
  expect(shown.map(({ x, y }) => [x, y])).toEqual(points);
});
