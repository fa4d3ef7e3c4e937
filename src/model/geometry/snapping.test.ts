/*
 * Covers the three ways of snapping: a whole box that moves, a single coordinate, and the two
 * edges that a resize corner drags. Candidates with no width stand in for single vertical lines,
 * as their start, centre and end coincide.
 */
import { expect, test } from 'vitest';
import { snapBoxToGuides, snapCoordinate, snapResizeBox } from './snapping.ts';

const sibling = { id: 'sibling', x: 0, y: 0, w: 97, h: 30 };
const parent = { x: 0, y: 0, w: 244, h: 400 };

test('a moving box takes the smaller of two corrections and shows what it then meets', () => {
  // Its left edge is 3 from the sibling's right one, its centre 2 from the parent's.
  const box = { x: 100, y: 200, w: 40, h: 41 };
  // Of the corrections 97 - 100 = -3 and 122 - 120 = 2 the second is smaller. The top already
  // meets the parent's centre at 200, so dy is 0 and its guide still shows.
  expect(snapBoxToGuides(box, [sibling, parent])).toEqual({
    guides: [
      { orientation: 'vertical', position: 122 },
      { orientation: 'horizontal', position: 200 },
    ],
    dx: 2,
    dy: 0,
  });
});

test('the first of two equally near lines attracts, and beyond 4 pixels none does', () => {
  const lines = [96, 104].map((x) => ({ x, y: 0, w: 0, h: 0 }));
  expect(snapCoordinate('vertical', 100, lines)).toEqual({
    snapped: 96,
    guides: [{ orientation: 'vertical', position: 96 }],
  });
  // The nearer line is 4.5 away.
  expect(snapCoordinate('vertical', 91.5, lines)).toEqual({ snapped: 91.5, guides: [] });
  expect(snapBoxToGuides({ x: 50, y: 50, w: 8, h: 8 }, [])).toEqual({ guides: [], dx: 0, dy: 0 });
});

test('a resized edge meets a line on the stage while the opposite edge stays', () => {
  const lines = [1071, 1100].map((x) => ({ x, y: 0, w: 0, h: 0 }));
  const start = { x: 20, y: 20, width: 50, height: 50 };
  const byCorner = { corner: 'se', ...start } as const;
  // The right edge is at 1000 + 20 + 77 = 1097 on the stage, so it moves 3 to 1100 and the width
  // becomes 80.
  expect(snapResizeBox({ x: 20, y: 20, w: 77, h: 60 }, byCorner, 1000, 1000, lines)).toEqual({
    next: { x: 20, y: 20, w: 80, h: 60 },
    guides: [{ orientation: 'vertical', position: 1100 }],
  });

  // The line lies beyond the right edge, and a widget is never thinner than 1.
  const nearlyFlat = { x: 69, y: 5, w: 1, h: 65 };
  const fromLeft = { corner: 'nw', ...start } as const;
  // Snapping the left edge from 1069 to 1071 would give a width of 70 - 71 = -1. It is raised to
  // 1, and x is counted back from the fixed right edge: 70 - 1 = 69.
  expect(snapResizeBox(nearlyFlat, fromLeft, 1000, 1000, lines).next).toEqual(nearlyFlat);
});
