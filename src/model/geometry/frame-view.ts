import type { Box } from './box.ts';

/** What lies around a frame is drawn for `hole` and then moved as a whole by (dx, dy). */
export interface FrameViewOffset {
  readonly dx: number;
  readonly dy: number;
  readonly hole: Box;
}

export interface FrameViewShift {
  /** Absent while nothing has to move. */
  readonly translation?: { readonly dx: number; readonly dy: number };
  readonly hole: Box;
  readonly isPreview: boolean;
}

/** A moved frame keeps its hole where it was stored, so that a drag redraws nothing. */
function frameViewOffset(preview: Box | null, stored: Box): FrameViewOffset {
  if (!preview) return { dx: 0, dy: 0, hole: stored };
  return {
    dx: preview.x - stored.x,
    dy: preview.y - stored.y,
    hole: { x: stored.x, y: stored.y, w: preview.w, h: preview.h },
  };
}

export function frameViewShift(preview: Box | null, stored: Box): FrameViewShift {
  const { dx, dy, hole } = frameViewOffset(preview, stored);
  const isPreview = preview !== null;
  return dx === 0 && dy === 0 ? { hole, isPreview } : { translation: { dx, dy }, hole, isPreview };
}
