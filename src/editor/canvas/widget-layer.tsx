import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { WaitingWidgets } from '../preview/drawn-later.tsx';
import { TreePreview } from '../preview/tree-preview.tsx';
import { useDesign } from '../state/use-design.ts';
import { useLiveCanvas } from './live-canvas.ts';
import { useCanvasScene } from './use-canvas-scene.ts';
import { useWaitingWidgets } from './use-waiting-widgets.ts';

interface WidgetLayerProps {
  /**
   * What the widgets lie on. On nothing solid, the browser would keep the texts of solid containers
   * in layers of their own, and a drag would wait for hundreds of them.
   */
  readonly ground?: ReactNode;
}

/** The widgets as LVGL will draw them. */
export function WidgetLayer({ ground }: WidgetLayerProps) {
  const documentId = useDesign((state) => state.activeComponentId ?? state.activeScreenId);
  return (
    <LayerOfItsOwn>
      {ground}
      <DocumentWidgets key={documentId} />
    </LayerOfItsOwn>
  );
}

function DocumentWidgets() {
  const scene = useCanvasScene();
  const { tree, frame } = scene;
  const activeSlots = useDesign((state) => state.activeSlots);
  return (
    <WaitingWidgets value={useWaitingWidgets(scene)}>
      <TreePreview widgets={tree} activeSlots={activeSlots} x={frame.x} y={frame.y} />
    </WaitingWidgets>
  );
}

/**
 * Drawn apart from the rest, or thousands of widgets would be painted anew with every click. The
 * browser keeps such a layer in the resolution that it was made with: after a zoom it has to make
 * another.
 */
function LayerOfItsOwn({ children }: { readonly children: ReactNode }) {
  const scale = useLiveCanvas((live) => live.view.scale);
  const layer = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const setApart = (willChange: string) =>
      layer.current?.style.setProperty('will-change', willChange);
    setApart('auto');
    const making = setTimeout(setApart, zoomRestMs, 'opacity');
    return () => clearTimeout(making);
  }, [scale]);
  return (
    <div ref={layer} className="widget-layer">
      {children}
    </div>
  );
}

const zoomRestMs = 200;
