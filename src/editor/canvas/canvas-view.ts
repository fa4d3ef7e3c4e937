import { clampValue } from '../../base/clamp-value.ts';
import type { Box, Point, Size } from '../../model/geometry/box.ts';
import { canvasZoomMax, canvasZoomMin } from '../state/canvas-zoom.ts';

const canvasZoomRange = { min: canvasZoomMin / 100, max: canvasZoomMax / 100 } as const;

/** How the stage lies in the canvas area, where it is centred before it is zoomed and panned. */
export interface CanvasView {
  /** Screen pixels for a display pixel. The stage grows from its top left corner. */
  readonly scale: number;
  /** How far that corner is panned, in screen pixels. */
  readonly ox: number;
  readonly oy: number;
}

export const unmovedView: CanvasView = { scale: 1, ox: 0, oy: 0 };

/** Keeps what the point shows in its place; the point is measured from the centre of the area. */
function zoomAt(view: CanvasView, display: Size, scale: number, point: Point): CanvasView {
  const zoomed = clampValue(scale, canvasZoomRange.min, canvasZoomRange.max);
  const ratio = zoomed / view.scale;
  return {
    scale: zoomed,
    ox: view.ox * ratio + (point.x + display.w / 2) * (1 - ratio),
    oy: view.oy * ratio + (point.y + display.h / 2) * (1 - ratio),
  };
}

export function zoomByWheel(
  view: CanvasView,
  display: Size,
  deltaY: number,
  pointer: Point,
): CanvasView {
  return zoomAt(view, display, view.scale - deltaY * 0.001, pointer);
}

/** The zoom that the toolbar shows. */
export function zoomPercent({ scale }: CanvasView): number {
  return Math.round(scale * 100);
}

/** The toolbar zooms around the centre. What the wheel has told it changes nothing. */
export function followZoomPercent(view: CanvasView, display: Size, percent: number): CanvasView {
  const centre = { x: 0, y: 0 };
  return percent === zoomPercent(view) ? view : zoomAt(view, display, percent / 100, centre);
}

/** The view with a part of the display in the middle of the area. */
export function viewCentredOn({ x, y, w, h }: Box, display: Size, scale: number): CanvasView {
  return {
    scale,
    ox: display.w / 2 - (x + w / 2) * scale,
    oy: display.h / 2 - (y + h / 2) * scale,
  };
}

export function panBy(view: CanvasView, dx: number, dy: number): CanvasView {
  return { ...view, ox: view.ox + dx, oy: view.oy + dy };
}
