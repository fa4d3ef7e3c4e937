import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { useShallow } from 'zustand/shallow';
import type { Box } from '../../model/geometry/box.ts';
import type { DesignState } from '../state/design-state.ts';
import { documentFrame } from '../state/edited-document.ts';
import { useDesign } from '../state/use-design.ts';
import { canvasScene, spanOf } from './canvas-scene.ts';
import { useLiveCanvas } from './live-canvas.ts';
import { paintRuler, type RulerOrientation } from './paint-ruler.ts';
import { useDisplaySize } from './use-display-size.ts';

/** Shows display coordinates along an edge of the canvas, and how far the selection reaches. */
export function CanvasRuler({ orientation }: { readonly orientation: RulerOrientation }) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const display = useDisplaySize();
  const area = useLiveCanvas((live) => live.area);
  const view = useLiveCanvas((live) => live.view);
  const moving = useLiveCanvas((live) => live.gesture?.box ?? live.framePreview);
  const selected = useDesign(useShallow(selectedSpan));
  const theme = useDesign((state) => state.theme);
  const paint = useEffectEvent(() => {
    if (canvas.current) {
      paintRuler(canvas.current, orientation, { display, area, view, span: moving ?? selected });
    }
  });
  useLayoutEffect(() => paint(), [orientation, display, area, view, moving, selected]);
  useEffect(() => {
    // The page takes on the colours of a new theme after this has run.
    const frame = requestAnimationFrame(() => paint());
    return () => cancelAnimationFrame(frame);
  }, [theme]);
  return <canvas ref={canvas} className={`canvas-ruler ${orientation}`} />;
}

/** Of the selected document or the selected widgets. */
function selectedSpan(state: DesignState): Box | null {
  const isDocumentSelected = state.selectedScreenId === state.activeScreenId;
  return isDocumentSelected ? documentFrame(state) : spanOf(canvasScene(state), state.selectedIds);
}
