import type { Point, Size } from './box.ts';

/** Where something has to lie in a frame to be in its middle; at 0 when it is too large. */
export function centredIn(frame: Size, { w, h }: Size): Point {
  return {
    x: Math.max(0, Math.round((frame.w - w) / 2)),
    y: Math.max(0, Math.round((frame.h - h) / 2)),
  };
}
