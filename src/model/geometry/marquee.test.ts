/*
 * Checks which widgets a rubber band selects from a nested set of boxes: `icon` in `row` in
 * `panel`, with `other` apart.
 */
import { expect, test } from 'vitest';
import { marqueeHits } from './marquee.ts';

const candidates = [
  { id: 'panel', parentId: null, box: { x: 0, y: 0, w: 100, h: 100 } },
  { id: 'row', parentId: 'panel', box: { x: 10, y: 10, w: 80, h: 20 } },
  { id: 'icon', parentId: 'row', box: { x: 10, y: 10, w: 20, h: 20 } },
  { id: 'other', parentId: null, box: { x: 200, y: 0, w: 50, h: 50 } },
];

test.each([
  ['around a container stands for all below it', { x: 0, y: 0, w: 100, h: 100 }, ['panel']],
  ['around a child takes the child alone', { x: 5, y: 5, w: 30, h: 30 }, ['icon']],
  ['across a container alone takes the container', { x: 40, y: 50, w: 20, h: 20 }, ['panel']],
  ['across nested widgets takes the innermost', { x: 15, y: 15, w: 5, h: 5 }, ['icon']],
  ['that only touches takes nothing', { x: 100, y: 0, w: 100, h: 50 }, []],
  ['across several trees follows drawing order', { x: 50, y: 5, w: 300, h: 60 }, ['row', 'other']],
])('a rubber band %s', (_, rectangle, ids) => {
  // In the last case `panel` gives way to `row`, the band starts right of `icon`, and `other` is
  // only partly covered but has nothing inside to give way to.
  expect(marqueeHits(candidates, rectangle)).toEqual(ids);
});
