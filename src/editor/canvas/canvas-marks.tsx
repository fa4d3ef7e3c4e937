import type { CSSProperties, ReactNode } from 'react';
import type { Box } from '../../model/geometry/box.ts';
import { useLiveCanvas } from './live-canvas.ts';
import { useDisplaySize } from './use-display-size.ts';

/**
 * A layer over the stage that is panned with it but not zoomed: lines stay thin and handles stay
 * large enough to be taken hold of.
 */
export function CanvasMarks({ children }: { readonly children: ReactNode }) {
  const { scale, ox, oy } = useLiveCanvas((live) => live.view);
  const isGesture = useLiveCanvas((live) => live.gesture !== null);
  const { w, h } = useDisplaySize();
  const style = {
    '--zoom': scale,
    width: w * scale,
    height: h * scale,
    transform: `translate(${ox - w / 2}px, ${oy - h / 2}px)`,
  };
  return (
    <div className="canvas-marks" data-gesture={isGesture || undefined} style={style}>
      {children}
    </div>
  );
}

/** The place of an element with the class "mark", in display pixels. */
export function markPlace({ x, y, w, h }: Box): CSSProperties {
  return { '--x': x, '--y': y, '--w': w, '--h': h } as CSSProperties;
}
