import { expect, test } from 'vitest';
import { centred, fitted, resized } from './window-placement.ts';

const page = { w: 1000, h: 800 };
const size = { w: 500, h: 380 };
const limits = { minWidth: 400, minHeight: 200, maxWidthRatio: 0.8, maxHeightRatio: 0.7 };

test('a window opens in the middle, and at the corner when it is larger than the page', () => {
  expect(centred(size, page)).toEqual({ x: 250, y: 210 });
  expect(centred({ w: 1200, h: 900 }, page)).toEqual({ x: 0, y: 0 });
});

test('an edge changes its own side only', () => {
  const travel = { x: 30, y: 40 };
  expect(resized(size, travel, 'right', limits, page)).toEqual({ w: 530, h: 380 });
  expect(resized(size, travel, 'bottom', limits, page)).toEqual({ w: 500, h: 420 });
  expect(resized(size, travel, 'corner', limits, page)).toEqual({ w: 530, h: 420 });
});

test('resizing stops at the limits; on a small page the largest size beats the smallest', () => {
  const far = { x: 9999, y: 9999 };
  expect(resized(size, far, 'corner', limits, page)).toEqual({ w: 800, h: 560 });
  expect(resized(size, far, 'right', { ...limits, maxWidth: 520 }, page).w).toBe(520);
  expect(resized(size, { x: -9999, y: -9999 }, 'corner', limits, page)).toEqual({ w: 400, h: 200 });
  expect(resized(size, far, 'right', limits, { w: 450, h: 800 }).w).toBe(360);
});

test('a window dragged off the page keeps enough of its title bar there', () => {
  expect(fitted({ x: 2000, y: 2000 }, size, page)).toEqual({ x: 920, y: 766, ...size });
  expect(fitted({ x: -2000, y: -50 }, size, page)).toEqual({ x: -420, y: 0, ...size });
});

test('no window is larger than the page', () => {
  expect(fitted({ x: 0, y: 0 }, size, { w: 450, h: 300 })).toEqual({ x: 0, y: 0, w: 450, h: 300 });
});
