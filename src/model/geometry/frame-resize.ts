/*
 * Computes a frame's new box from a handle drag in up to three steps. The dragged edges move
 * first, each axis within its own limits; if the ratio is kept, the other side is then derived
 * from the original box; last, the result is rounded and clamped. Sizes and ratio are measured
 * against the box where the drag began, so `dx` and `dy` must be totals since then, not steps.
 */
import { clampValue } from '../../base/clamp-value.ts';
import type { Box, Size } from './box.ts';
import {
  clampFrameBox,
  frameOverflowLimit,
  growToFit,
  minFrameSize,
  type ResizeHandle,
} from './component-frame.ts';

/** The frame after a handle was dragged by (dx, dy) from `box`, where the drag began. */
export function resizeBoxFromHandle(
  box: Box,
  handle: ResizeHandle,
  dx: number,
  dy: number,
  stage: Size,
  keepRatio: boolean,
): Box {
  const dragged = dragEdges(box, handle, dx, dy, stage);
  // A side of zero would put a division by zero into the ratio, so such a box is resized freely.
  const hasRatio = box.w > 0 && box.h > 0;
  const resized = keepRatio && hasRatio ? restoreRatio(dragged, box, handle, stage) : dragged;
  return clampFrameBox(resized, stage, growToFit(box, stage));
}

function dragEdges(box: Box, handle: ResizeHandle, dx: number, dy: number, stage: Size): Box {
  const across = dragEdge(box.x, box.w, edgeOf(handle, 'w', 'e'), dx, stage.w);
  const down = dragEdge(box.y, box.h, edgeOf(handle, 'n', 's'), dy, stage.h);
  return { x: across.start, y: down.start, w: across.size, h: down.size };
}

/**
 * 'first' is the left or top end, 'last' the right or bottom one; undefined leaves the axis as it
 * is.
 */
type Edge = 'first' | 'last' | undefined;

function edgeOf(handle: ResizeHandle, first: string, last: string): Edge {
  if (handle.includes(first)) return 'first';
  return handle.includes(last) ? 'last' : undefined;
}

/** Moves one end of the frame along one axis, as far as the limits let it. */
function dragEdge(start: number, size: number, edge: Edge, by: number, stageSize: number) {
  const end = start + size;
  const maxSize = Math.max(size, stageSize);
  // The minimum gives way where even the largest size is below it, so the range never turns inside
  // out.
  const minSize = Math.min(minFrameSize, maxSize);
  if (edge === 'first') {
    const furthest = Math.max(-frameOverflowLimit, end - maxSize);
    const moved = clampValue(start + by, furthest, end - minSize);
    return { start: moved, size: end - moved };
  }
  if (edge === 'last') {
    const furthest = Math.min(stageSize + frameOverflowLimit, start + maxSize);
    return { start, size: clampValue(end + by, start + minSize, furthest) - start };
  }
  return { start, size };
}

function restoreRatio(dragged: Box, box: Box, handle: ResizeHandle, stage: Size): Box {
  switch (handle) {
    case 'w':
    case 'e':
      return adjustHeight(dragged, box, handle, stage);
    case 'n':
      // Swapping the axes makes the top edge a left one, so one function serves all four sides;
      // the outer `turn` swaps back.
      return turn(adjustHeight(turn(dragged), turn(box), 'w', turnSize(stage)));
    case 's':
      return turn(adjustHeight(turn(dragged), turn(box), 'e', turnSize(stage)));
    default:
      return scaleFromCorner(dragged, box, handle, stage);
  }
}

/** A side was dragged: the height follows the width, and the vertical centre stays. */
function adjustHeight(dragged: Box, box: Box, handle: 'w' | 'e', stage: Size): Box {
  const ratio = box.w / box.h;
  const centre = box.y + box.h / 2;
  // The distance from the centre to the nearer reach limit. The height grows both ways from the
  // centre, so it may be twice that.
  const room = Math.min(centre + frameOverflowLimit, stage.h + frameOverflowLimit - centre);
  const maxHeight = Math.min(growToFit(box, stage).h, 2 * room);
  let w = dragged.w;
  let h = Math.round(w / ratio);
  if (h > maxHeight) {
    h = Math.round(maxHeight);
    w = Math.round(h * ratio);
  }
  // For 'w' the right edge is the fixed one, so x is taken from it again in case the width was
  // cut.
  const x = handle === 'w' ? dragged.x + dragged.w - w : dragged.x;
  return { x, y: Math.round(centre - h / 2), w, h };
}

/** A corner was dragged: the opposite one stays. */
function scaleFromCorner(dragged: Box, box: Box, handle: ResizeHandle, stage: Size): Box {
  const isWest = handle.includes('w');
  const isNorth = handle.includes('n');
  const anchorX = isWest ? box.x + box.w : box.x;
  const anchorY = isNorth ? box.y + box.h : box.y;
  const roomX = frameOverflowLimit + (isWest ? anchorX : stage.w - anchorX);
  const roomY = frameOverflowLimit + (isNorth ? anchorY : stage.h - anchorY);
  const max = growToFit(box, stage);
  // The axis dragged further decides. The lower bound takes the larger quotient so that neither
  // side gets too small, the upper one the smaller so that neither gets too large: a 200 x 100
  // frame on an 800 x 480 stage scales by 0.1 to 4.
  const factor = clampValue(
    Math.max(dragged.w / box.w, dragged.h / box.h),
    Math.max(Math.min(minFrameSize, max.w) / box.w, Math.min(minFrameSize, max.h) / box.h),
    Math.min(Math.min(roomX, max.w) / box.w, Math.min(roomY, max.h) / box.h),
  );
  const w = Math.round(box.w * factor);
  // Taken from the rounded width, so that the height fits the width actually used.
  const h = Math.round((w * box.h) / box.w);
  return { x: isWest ? anchorX - w : anchorX, y: isNorth ? anchorY - h : anchorY, w, h };
}

const turnSize = ({ w, h }: Size): Size => ({ w: h, h: w });
const turn = ({ x, y, w, h }: Box): Box => ({ x: y, y: x, w: h, h: w });
