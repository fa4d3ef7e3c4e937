import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { useShallow } from 'zustand/shallow';
import type { Box } from '../../model/geometry/box.ts';
import { displayToPixel, type ViewAxis } from '../../model/geometry/view-axis.ts';
import type { DesignState } from '../state/design-state.ts';
import { documentFrame } from '../state/edited-document.ts';
import { useDesign } from '../state/use-design.ts';
import { canvasScene, spanOf } from './canvas-scene.ts';
import { useLiveCanvas } from './live-canvas.ts';
import { paintRuler, rulerAxis, type RulerOrientation } from './paint-ruler.ts';
import { useDisplaySize } from './use-display-size.ts';

/** Shows display coordinates along an edge of the canvas, and how far the selection reaches. */
export function CanvasRuler({ orientation }: { readonly orientation: RulerOrientation }) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const display = useDisplaySize();
  const area = useLiveCanvas((live) => live.area);
  const view = useLiveCanvas((live) => live.view);
  const theme = useDesign((state) => state.theme);
  const axis = rulerAxis(orientation, display, area, view);
  const paint = useEffectEvent(() => {
    if (canvas.current) paintRuler(canvas.current, orientation, axis);
  });
  useLayoutEffect(() => paint(), [orientation, display, area, view]);
  useEffect(() => {
    // The page takes on the colours of a new theme after this has run.
    const frame = requestAnimationFrame(() => paint());
    return () => cancelAnimationFrame(frame);
  }, [theme]);
  return (
    <div className={`canvas-ruler ${orientation}`}>
      <RulerSpan orientation={orientation} axis={axis} />
      <canvas ref={canvas} />
    </div>
  );
}

interface RulerSpanProps {
  readonly orientation: RulerOrientation;
  readonly axis: ViewAxis;
}

/** An element of its own: painting the numbers anew with every selection would take its time. */
function RulerSpan({ orientation, axis }: RulerSpanProps) {
  const moving = useLiveCanvas((live) => live.gesture?.box ?? live.framePreview);
  const selected = useDesign(useShallow(selectedSpan));
  const span = moving ?? selected;
  if (!span) return null;
  const place =
    orientation === 'horizontal'
      ? { left: displayToPixel(axis, span.x), width: span.w * axis.scale }
      : { top: displayToPixel(axis, span.y), height: span.h * axis.scale };
  return <div className="ruler-span" style={place} />;
}

/** The span of the selected document or the selected widgets. */
function selectedSpan(state: DesignState): Box | null {
  const isDocumentSelected = state.selectedScreenId === state.activeScreenId;
  return isDocumentSelected ? documentFrame(state) : spanOf(canvasScene(state), state.selectedIds);
}
