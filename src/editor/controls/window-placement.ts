export interface Size {
  readonly w: number;
  readonly h: number;
}

export interface Point {
  readonly x: number;
  readonly y: number;
}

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

export const titleBarHeight = 34;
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
export function fitted(place: Point, size: Size, page: Size): Point & Size {
  const w = Math.min(size.w, page.w);
  const h = Math.min(size.h, page.h);
  return {
    x: between(reachableWidth - w, place.x, page.w - reachableWidth),
    y: between(0, place.y, page.h - titleBarHeight),
    w,
    h,
  };
}

const between = (least: number, value: number, most: number): number =>
  Math.max(least, Math.min(value, most));
