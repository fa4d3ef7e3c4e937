import { expect, test } from 'vitest';
import { displayToPixel } from '../../model/geometry/view-axis.ts';
import {
  type CanvasView,
  followZoomPercent,
  viewCentredOn,
  zoomByWheel,
  zoomPercent,
} from './canvas-view.ts';
import { rulerAxis } from './paint-ruler.ts';

const display = { w: 480, h: 272 };
const area = { w: 600, h: 500 };
const panned = { scale: 1, ox: 40, oy: -20 };

/** Where a place on the display appears, measured from the middle of the area. */
function shownAt(view: CanvasView, { x, y }: { x: number; y: number }) {
  const across = rulerAxis('horizontal', display, area, view);
  const down = rulerAxis('vertical', display, area, view);
  return { x: displayToPixel(across, x) - area.w / 2, y: displayToPixel(down, y) - area.h / 2 };
}

test('the wheel zooms at the pointer, which goes on showing the same place', () => {
  const place = { x: 300, y: 90 };
  const pointer = shownAt(panned, place);
  for (const deltaY of [-3000, -500, -120, 120, 9000]) {
    const shown = shownAt(zoomByWheel(panned, display, deltaY, pointer), place);
    expect(shown.x).toBeCloseTo(pointer.x);
    expect(shown.y).toBeCloseTo(pointer.y);
  }
  const largest = { scale: 4, ox: 7, oy: 8 };
  expect(zoomByWheel(largest, display, -100, pointer)).toEqual(largest);
  expect(zoomByWheel(panned, display, 9000, pointer).scale).toBe(0.25);
});

test('the toolbar zooms around the centre, and what the wheel has told it changes nothing', () => {
  const centred = { scale: 1, ox: 0, oy: 0 };
  const halved = followZoomPercent(centred, display, 50);
  expect(shownAt(halved, { x: 240, y: 136 })).toEqual({ x: 0, y: 0 });

  const byWheel = zoomByWheel(halved, display, 96, { x: 30, y: 30 });
  expect(zoomPercent(byWheel)).toBe(40);
  expect(followZoomPercent(byWheel, display, 40)).toBe(byWheel);
});

test('a component can be brought to the middle, wherever its frame lies', () => {
  const view = viewCentredOn({ x: 500, y: -100, w: 60, h: 40 }, display, 2);
  expect(shownAt(view, { x: 530, y: -80 })).toEqual({ x: 0, y: 0 });
});
