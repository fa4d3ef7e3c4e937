/*
 * Checks aligning and distributing on boxes given out of positional order, since results must keep
 * the input order.
 */
import { expect, test } from 'vitest';
import { alignBoxes, type AlignMode, alignToCanvas, distributeWithGap } from './alignment.ts';

const aBox = (id: string, x: number, w: number) => ({ id, x, y: 7, w, h: 10 });
/**
 * Swapping the axes lets one set of expected numbers check both directions.
 */
const turned = (box: ReturnType<typeof aBox>) => ({
  ...box,
  x: box.y,
  y: box.x,
  w: box.h,
  h: box.w,
});

// Centres 65 and 430 leave 247.5 for the middle one, so the small box starts at 227.5. For even
// gaps, the extent 450 minus widths 210 leaves 120 twice: 10 + 110 + 120 = 240.
test.each<[across: AlignMode, down: AlignMode, starts: number[]]>([
  ['left', 'top', [10, 10, 10]],
  ['right', 'bottom', [400, 350, 420]],
  ['h-center', 'v-center', [205, 180, 215]],
  ['distribute-h', 'distribute-v', [400, 10, 227.5]],
  ['distribute-gap-h', 'distribute-gap-v', [400, 10, 240]],
])('%s and %s move boxes along their axis only', (across, down, [last, first, small]) => {
  const boxes = [aBox('last', 400, 60), aBox('first', 10, 110), aBox('small', 200, 40)];
  expect(alignBoxes(boxes, across)).toEqual([
    { id: 'last', x: last, y: 7 },
    { id: 'first', x: first, y: 7 },
    { id: 'small', x: small, y: 7 },
  ]);
  expect(alignBoxes(boxes.map(turned), down)).toEqual([
    { id: 'last', x: 7, y: last },
    { id: 'first', x: 7, y: first },
    { id: 'small', x: 7, y: small },
  ]);
});

test('two boxes have nothing between them to distribute', () => {
  const boxes = [aBox('around', 0, 100), aBox('inside', 10, 10)];
  // Without the minimum of three boxes, the gap would be -10 and move the inner box to 90.
  expect(alignBoxes(boxes, 'distribute-gap-h')).toEqual([
    { id: 'around', x: 0, y: 7 },
    { id: 'inside', x: 10, y: 7 },
  ]);
});

test('boxes line up with a fixed gap, or overlap with a negative one', () => {
  const boxes = [aBox('b', 90, 40), aBox('a', 5, 30), aBox('c', 300, 1)];
  const starts = (gap: number) => distributeWithGap(boxes, 'h', gap).map(({ x }) => x);
  // Placed by position as a, b, c: 5, then 5 + 30 + 10 = 45, then 45 + 40 + 10 = 95.
  expect(starts(10)).toEqual([45, 5, 95]);
  expect(starts(-10)).toEqual([25, 5, 55]);
});

test('a single widget aligns in its parent, and distributing leaves it alone', () => {
  const box = aBox('a', 5, 31);
  const place = (mode: AlignMode) => alignToCanvas(box, 100, 50, mode);
  // (100 - 31) / 2 stays a fraction.
  expect(place('h-center')).toEqual({ x: 34.5, y: 7 });
  expect(place('bottom')).toEqual({ x: 5, y: 40 });
  expect(place('distribute-h')).toEqual({ x: 5, y: 7 });
});
