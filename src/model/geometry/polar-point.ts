import type { Point } from './box.ts';

/** A point on a circle; angles run clockwise from the right, as LVGL counts them. */
export function polarPoint(cx: number, cy: number, radius: number, degrees: number): Point {
  const angle = (degrees * Math.PI) / 180;
  return { x: cx + radius * Math.cos(angle), y: cy + radius * Math.sin(angle) };
}
