import type { Point } from './box.ts';

/** A point on a circle; angles run clockwise from the right, as LVGL counts them. */
export function polarPoint(cx: number, cy: number, radius: number, degrees: number): Point {
  const angle = (degrees * Math.PI) / 180;
  return { x: cx + radius * Math.cos(angle), y: cy + radius * Math.sin(angle) };
}

/** Where something that goes along an arc stands furthest out: at its ends, or at a side. */
export function outermostAngles(from: number, to: number): readonly number[] {
  const firstQuarter = Math.ceil(from / 90) * 90;
  const quarters = [0, 90, 180, 270].map((degrees) => firstQuarter + degrees);
  return [from, to, ...quarters.filter((degrees) => degrees <= to)];
}
