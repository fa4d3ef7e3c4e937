import { clampValue } from '../../model/geometry/component-frame.ts';

/** How the stage lies in the canvas area, where it is centred before it is panned. */
export interface CanvasView {
  /** Screen pixels for a display pixel. */
  readonly scale: number;
  /** How far the stage is panned, in screen pixels. */
  readonly ox: number;
  readonly oy: number;
}

const canvasZoomRange = { min: 0.25, max: 4 } as const;

export const unmovedView: CanvasView = { scale: 1, ox: 0, oy: 0 };

/** Keeps what the point shows in its place; the point is measured from the centre of the area. */
function zoomAt(view: CanvasView, scale: number, px: number, py: number): CanvasView {
  const zoomed = clampValue(scale, canvasZoomRange.min, canvasZoomRange.max);
  const ratio = zoomed / view.scale;
  return {
    scale: zoomed,
    ox: view.ox * ratio + px * (1 - ratio),
    oy: view.oy * ratio + py * (1 - ratio),
  };
}

export function zoomByWheel(view: CanvasView, deltaY: number, px: number, py: number): CanvasView {
  return zoomAt(view, view.scale - deltaY * 0.001, px, py);
}

/** The zoom that the toolbar shows. */
export function zoomPercent({ scale }: CanvasView): number {
  return Math.round(scale * 100);
}

/** The toolbar zooms around the centre. What the wheel has told it changes nothing. */
export function followZoomPercent(view: CanvasView, percent: number): CanvasView {
  return percent === zoomPercent(view) ? view : zoomAt(view, percent / 100, 0, 0);
}

export function panBy(view: CanvasView, dx: number, dy: number): CanvasView {
  return { ...view, ox: view.ox + dx, oy: view.oy + dy };
}
