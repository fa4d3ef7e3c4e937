/*
 * Checks the place and length of scrollbars for content hidden on no side, one side and two.
 */
import { expect, test } from 'vitest';
import { scrollbarBoxes } from './scrollbar-layout.ts';

const pads = { left: 2, right: 2, top: 2, bottom: 2 };
const style = { width: 4, pads, shortest: 8 };
const view = { w: 104, h: 54 };

test('a bar shows which part of the content is seen, and only where there is more', () => {
  const none = { left: 0, right: 0, top: 0, bottom: 0 };
  expect(scrollbarBoxes(view, none, style)).toEqual([]);
  // Half of the content is seen, so the bar takes 50 of the 100 px track, at its far end.
  expect(scrollbarBoxes(view, { ...none, left: 104 }, style)).toEqual([
    { x: 52, y: 48, w: 50, h: 4 },
  ]);
  expect(scrollbarBoxes(view, { ...none, right: 104, bottom: 9999 }, style)).toEqual([
    { x: 2, y: 48, w: 48, h: 4 },
    { x: 98, y: 2, w: 4, h: 8 },
  ]);
});
