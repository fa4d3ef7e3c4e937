import { clampValue } from '../../base/clamp-value.ts';
import type { Box, Point, Size } from '../../model/geometry/box.ts';

/** Pixels of the window. */
export const codeCardLayout = {
  width: { default: 420, min: 260, max: 960 },
  height: { whenAutomatic: 340, min: 160, max: 800 },
  gap: 10,
  margin: 8,
  /** Stays in sight of a card that was dragged down. */
  leastTop: 40,
} as const;

export interface CodeCardCanvas {
  readonly view: { readonly scale: number; readonly ox: number; readonly oy: number };
  readonly viewport: Size;
  readonly frame: Size;
}

/** A card is never wider than the canvas, or its buttons would lie beyond the edge. */
export function fittedWidth({ viewport }: CodeCardCanvas, width: number): number {
  return Math.min(width, viewport.w - 2 * codeCardLayout.margin);
}

/** Beside the widget, or where the user has dragged the card. */
export function codeCardPlace(
  canvas: CodeCardCanvas,
  anchor: Box,
  size: { readonly w: number; readonly h?: number },
  dragged?: Point,
): Point {
  if (dragged) return clampDragged(canvas, size.w, toViewport(canvas, dragged));
  const { gap, margin, height } = codeCardLayout;
  const { viewport, view } = canvas;
  const { x, y } = toViewport(canvas, anchor);
  const right = x + anchor.w * view.scale + gap;
  const fits = right + size.w <= viewport.w - margin;
  const lowest = viewport.h - (size.h ?? height.whenAutomatic) - margin;
  return {
    x: clampLeft(viewport, size.w, fits ? right : x - gap - size.w),
    y: clampValue(y, margin, Math.max(margin, lowest)),
  };
}

/** The nearest place that the header can still be taken hold of. */
export function clampDragged({ viewport }: CodeCardCanvas, width: number, { x, y }: Point): Point {
  const { margin, leastTop } = codeCardLayout;
  return {
    x: clampLeft(viewport, width, x),
    y: clampValue(y, margin, Math.max(margin, viewport.h - leastTop)),
  };
}

function clampLeft(viewport: Size, width: number, left: number): number {
  const { margin } = codeCardLayout;
  return clampValue(left, margin, Math.max(margin, viewport.w - width - margin));
}

/** The design lies in the middle of the viewport before it is panned. */
function origin({ view, viewport, frame }: CodeCardCanvas): Point {
  return {
    x: viewport.w / 2 - frame.w / 2 + view.ox,
    y: viewport.h / 2 - frame.h / 2 + view.oy,
  };
}

function toViewport(canvas: CodeCardCanvas, { x, y }: Point): Point {
  const start = origin(canvas);
  return { x: start.x + x * canvas.view.scale, y: start.y + y * canvas.view.scale };
}

export function toDesign(canvas: CodeCardCanvas, { x, y }: Point): Point {
  const start = origin(canvas);
  return { x: (x - start.x) / canvas.view.scale, y: (y - start.y) / canvas.view.scale };
}
