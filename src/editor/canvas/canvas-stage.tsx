import type { ReactNode } from 'react';
import { useCanvasFontCss } from '../preview/fonts/canvas-fonts.ts';
import { useLiveCanvas } from './live-canvas.ts';
import { useDisplaySize } from './use-display-size.ts';

/** The display, zoomed and panned. What lies on it isn't drawn again for that. */
export function CanvasStage({ children }: { readonly children: ReactNode }) {
  const { scale, ox, oy } = useLiveCanvas((live) => live.view);
  const { w, h } = useDisplaySize();
  const style = {
    ...useCanvasFontCss(),
    width: w,
    height: h,
    transform: `translate(${ox - w / 2}px, ${oy - h / 2}px) scale(${scale})`,
  };
  return (
    <div className="canvas-stage" data-canvas-frame="true" style={style}>
      {children}
    </div>
  );
}
