/** One axis of the canvas view. The display lies centred in the canvas area, then zoomed and panned. */
export interface ViewAxis {
  /** Screen pixels for a display pixel. */
  readonly scale: number;
  /** How far the view is panned, in screen pixels. */
  readonly offset: number;
  /** The display's width or height. */
  readonly screenSize: number;
  /** The canvas area's width or height in screen pixels. */
  readonly containerSize: number;
}

/** Where a display coordinate appears in the canvas area. */
export function displayToPixel(axis: ViewAxis, coordinate: number): number {
  return axis.scale * coordinate + originPixel(axis);
}

/** The display coordinate that a pixel of the canvas area shows. */
export function pixelToDisplay(axis: ViewAxis, pixel: number): number {
  return (pixel - originPixel(axis)) / axis.scale;
}

function originPixel({ offset, screenSize, containerSize }: ViewAxis): number {
  return (containerSize - screenSize) / 2 + offset;
}
