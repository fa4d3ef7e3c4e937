export interface Size {
  readonly w: number;
  readonly h: number;
}

export interface Point {
  readonly x: number;
  readonly y: number;
}

export interface Box extends Point, Size {}

/** The smallest box around at least one other. */
export function boundsOf(boxes: readonly Box[]): Box {
  const x = Math.min(...boxes.map((box) => box.x));
  const y = Math.min(...boxes.map((box) => box.y));
  const right = Math.max(...boxes.map((box) => box.x + box.w));
  const bottom = Math.max(...boxes.map((box) => box.y + box.h));
  return { x, y, w: right - x, h: bottom - y };
}

/** What of the rectangle a clip leaves; all of it without one. */
export function intersectRects(clip: Box | undefined, rect: Box): Box {
  if (!clip) return rect;
  const x = Math.max(clip.x, rect.x);
  const y = Math.max(clip.y, rect.y);
  return {
    x,
    y,
    w: Math.max(0, Math.min(clip.x + clip.w, rect.x + rect.w) - x),
    h: Math.max(0, Math.min(clip.y + clip.h, rect.y + rect.h) - y),
  };
}

/** How much of a box lies in another one. */
export function placeInside(box: Box, outer: Box): 'inside' | 'partly' | 'outside' {
  const w = Math.min(box.x + box.w, outer.x + outer.w) - Math.max(box.x, outer.x);
  const h = Math.min(box.y + box.h, outer.y + outer.h) - Math.max(box.y, outer.y);
  if (w <= 0 || h <= 0) return 'outside';
  return w === box.w && h === box.h ? 'inside' : 'partly';
}
