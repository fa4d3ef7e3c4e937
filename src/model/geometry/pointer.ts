import type { Point } from './box.ts';

interface Corner {
  readonly left: number;
  readonly top: number;
}

/** A pointer position on the page in display pixels; `frameRect` is the stage as it is zoomed. */
export function clientToDisplayPoint(
  pointer: Point,
  frameRect: Corner & { readonly width: number },
  displayWidth: number,
): Point {
  const scale = frameRect.width > 0 && displayWidth > 0 ? frameRect.width / displayWidth : 1;
  return {
    x: Math.round((pointer.x - frameRect.left) / scale),
    y: Math.round((pointer.y - frameRect.top) / scale),
  };
}

/** Puts the top left corner of what is dragged under the pointer. */
export function snapOverlayToPointer<Transform extends Point>(
  transform: Transform,
  pointer: Point,
  nodeRect: Corner | null,
): Transform {
  if (!nodeRect) return transform;
  return {
    ...transform,
    x: transform.x + pointer.x - nodeRect.left,
    y: transform.y + pointer.y - nodeRect.top,
  };
}
