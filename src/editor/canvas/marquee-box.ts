import type { Box } from '../../model/geometry/box.ts';
import type { Point } from '../../model/widgets/widget-lists.ts';

/** The box between two points of the page, whichever way it was drawn. */
export function boxBetween(a: Point, b: Point): Box {
  return {
    x: Math.min(a.x, b.x),
    y: Math.min(a.y, b.y),
    w: Math.abs(a.x - b.x),
    h: Math.abs(a.y - b.y),
  };
}

/** The same box, measured from a corner on the page, at another scale. */
export function boxFrom(corner: { left: number; top: number }, box: Box, scale = 1): Box {
  return {
    x: (box.x - corner.left) / scale,
    y: (box.y - corner.top) / scale,
    w: box.w / scale,
    h: box.h / scale,
  };
}
