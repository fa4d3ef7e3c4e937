import type { Box, Size } from '../geometry/box.ts';

/** The frame of a new component: half the display each way, in its middle. */
export function defaultInnerBox(size: Size): Box {
  const w = Math.max(10, Math.round(size.w / 2));
  const h = Math.max(10, Math.round(size.h / 2));
  return { x: Math.round((size.w - w) / 2), y: Math.round((size.h - h) / 2), w, h };
}
