/*
 * Checks which side of a display counts as its resolution per LVGL version, and that a missing
 * project gives 480 from the 480 x 320 fallback.
 */
import { expect, test } from 'vitest';
import { aProject } from '../../testing/records.ts';
import { projectDispRes } from './display-resolution.ts';

test('LVGL 8 measures a display by its width, LVGL 9 by its longer side', () => {
  const display = { width: 320, height: 800, colorDepth: 16 };
  expect(projectDispRes(aProject({ display, lvglVersion: 'v8.3.11' }))).toBe(320);
  expect(projectDispRes(aProject({ display, lvglVersion: 'v9.6.0' }))).toBe(800);
  expect(projectDispRes(null)).toBe(480);
});
