/*
 * Checks where the code card opens, how far it can be dragged and how wide it gets, with numbers
 * that can be followed by hand.
 */
import { expect, test } from 'vitest';
import { clampDragged, codeCardPlace, fittedWidth, toDesign } from './code-card-placement.ts';

/**
 * The unpanned design starts at 500 - 200 = 300 across and 300 - 100 = 200 down.
 */
const canvas = {
  view: { scale: 2, ox: 0, oy: 0 },
  viewport: { w: 1000, h: 600 },
  frame: { w: 400, h: 200 },
};

// In the second case the right side would start at 910, so the card goes to 800 - 10 - 420 = 370.
test.each([
  ['right of the widget', { x: 0, y: 0, w: 50, h: 20 }, { x: 410, y: 200 }],
  ['left of it when there is no room', { x: 250, y: 0, w: 50, h: 20 }, { x: 370, y: 200 }],
  ['inside the viewport', { x: 0, y: 300, w: 50, h: 20 }, { x: 410, y: 252 }],
])('the card opens %s', (_title, anchor, place) => {
  expect(codeCardPlace(canvas, anchor, { w: 420 })).toEqual(place);
});

test('a dragged card moves with the design and keeps its header in sight', () => {
  const dropped = clampDragged(canvas, 420, { x: 100, y: 900 });
  expect(dropped).toEqual({ x: 100, y: 560 });
  // Panning by 50 and -100 must shift the dropped card by just that much.
  const panned = { ...canvas, view: { ...canvas.view, ox: 50, oy: -100 } };
  const anchor = { x: 0, y: 0, w: 9, h: 9 };
  expect(codeCardPlace(panned, anchor, { w: 420 }, toDesign(canvas, dropped))).toEqual({
    x: 150,
    y: 460,
  });
});

test('a card is as wide as the user wants, if the canvas has room for its buttons', () => {
  expect(fittedWidth(canvas, 420)).toBe(420);
  expect(fittedWidth({ ...canvas, viewport: { w: 330, h: 410 } }, 420)).toBe(314);
});
