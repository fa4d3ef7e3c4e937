import { expect, test } from 'vitest';
import { followZoomPercent, zoomByWheel, zoomPercent } from './canvas-view.ts';

const panned = { scale: 1, ox: 40, oy: -20 };

test('the wheel zooms at the pointer, which goes on showing the same place', () => {
  const pointer = [100, 60] as const;
  const zoomed = zoomByWheel(panned, -500, ...pointer);
  // Where a place on the stage appears is its coordinate times the scale plus the offset.
  const shown = (pointer[0] - panned.ox) / panned.scale;
  expect(zoomed.scale).toBe(1.5);
  expect(shown * zoomed.scale + zoomed.ox).toBeCloseTo(pointer[0]);

  const largest = { scale: 4, ox: 7, oy: 8 };
  expect(zoomByWheel(largest, -100, ...pointer)).toEqual(largest);
  expect(zoomByWheel(panned, 9000, ...pointer).scale).toBe(0.25);
});

test('the toolbar zooms around the centre, and what the wheel has told it changes nothing', () => {
  const halved = followZoomPercent(panned, 50);
  expect(halved).toEqual({ scale: 0.5, ox: 20, oy: -10 });

  const byWheel = zoomByWheel(halved, 96, 30, 30);
  expect(zoomPercent(byWheel)).toBe(40);
  expect(followZoomPercent(byWheel, 40)).toBe(byWheel);
});
