import { clampValue } from '../../base/clamp-value.ts';
import type { Box, Point, Size } from '../../model/geometry/box.ts';

/** How small and large the user can make a window. */
export interface WindowLimits {
  readonly minWidth: number;
  readonly minHeight: number;
  /** Pixels. */
  readonly maxWidth?: number;
  /** Shares of the page. */
  readonly maxWidthRatio?: number;
  readonly maxHeightRatio?: number;
}

export type WindowEdge = 'right' | 'bottom' | 'corner';

const titleBarHeight = 34;
/** So much of the title bar stays on the page, or the window could not be dragged back. */
const reachableWidth = 80;

export function centred(size: Size, page: Size): Point {
  return { x: Math.max(0, (page.w - size.w) / 2), y: Math.max(0, (page.h - size.h) / 2) };
}

/** `travel` is how far the pointer went since the edge was pressed. */
export function resized(
  start: Size,
  travel: Point,
  edge: WindowEdge,
  limits: WindowLimits,
  page: Size,
): Size {
  const { minWidth, minHeight, maxWidth = Infinity } = limits;
  const { maxWidthRatio = 1, maxHeightRatio = 1 } = limits;
  const w = Math.min(maxWidth, page.w * maxWidthRatio, Math.max(minWidth, start.w + travel.x));
  const h = Math.min(page.h * maxHeightRatio, Math.max(minHeight, start.h + travel.y));
  return { w: edge === 'bottom' ? start.w : w, h: edge === 'right' ? start.h : h };
}

/** Where and how large a window is drawn, whatever the page's window has become since. */
export function fitted(place: Point, size: Size, page: Size): Box {
  const w = Math.min(size.w, page.w);
  const h = Math.min(size.h, page.h);
  return {
    x: clampValue(place.x, reachableWidth - w, page.w - reachableWidth),
    y: clampValue(place.y, 0, page.h - titleBarHeight),
    w,
    h,
  };
}
