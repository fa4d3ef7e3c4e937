import { clampValue } from '../../base/clamp-value.ts';
import type { ComponentDef } from '../components/component-def.ts';
import type { Box, Size } from './box.ts';

/** How far a component's frame may reach beyond each edge of the stage. */
export const frameOverflowLimit = 2000;

/** A frame may only be smaller where even its largest allowed size is. */
export const minFrameSize = 10;

export type ResizeHandle = 'n' | 's' | 'e' | 'w' | 'ne' | 'nw' | 'se' | 'sw';
export type FrameHandle = ResizeHandle | 'move';

/** Where a component's box lies on the stage it is edited on. */
export function componentFrameRect(component: ComponentDef): Box {
  const { frameX = 0, frameY = 0, w, h } = component;
  return { x: frameX, y: frameY, w, h };
}

/** The largest size a frame may take: the stage, or its own where that is larger already. */
export function growToFit(size: Size, stage: Size): Size {
  return { w: Math.max(size.w, stage.w), h: Math.max(size.h, stage.h) };
}

/** The nearest box of whole pixels that the limits allow. */
export function clampFrameBox(box: Box, stage: Size, max: Size = stage): Box {
  const w = clampValue(Math.round(box.w), Math.min(minFrameSize, max.w), max.w);
  const h = clampValue(Math.round(box.h), Math.min(minFrameSize, max.h), max.h);
  return {
    x: clampValue(Math.round(box.x), -frameOverflowLimit, stage.w + frameOverflowLimit - w),
    y: clampValue(Math.round(box.y), -frameOverflowLimit, stage.h + frameOverflowLimit - h),
    w,
    h,
  };
}

export function moveFrameBox(box: Box, dx: number, dy: number, stage: Size): Box {
  const moved = { ...box, x: box.x + dx, y: box.y + dy };
  const { x, y } = clampFrameBox(moved, stage, growToFit(box, stage));
  return { ...box, x, y };
}

/** What a press at this point would take hold of; nothing outside the frame. */
export function frameHandleAt(
  box: Box,
  x: number,
  y: number,
  tolerance: number,
): FrameHandle | undefined {
  const right = box.x + box.w;
  const bottom = box.y + box.h;
  if (x < box.x - tolerance || x > right + tolerance) return undefined;
  if (y < box.y - tolerance || y > bottom + tolerance) return undefined;
  const isNear = (a: number, b: number) => Math.abs(a - b) <= tolerance;
  const down = isNear(y, box.y) ? 'n' : isNear(y, bottom) ? 's' : '';
  const across = isNear(x, box.x) ? 'w' : isNear(x, right) ? 'e' : '';
  return `${down}${across}` || 'move';
}

export function sameFrameBox(a: Box, b: Box): boolean {
  return a.x === b.x && a.y === b.y && a.w === b.w && a.h === b.h;
}
