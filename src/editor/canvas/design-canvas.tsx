import { useEffect } from 'react';
import { useDesign } from '../state/use-design.ts';
import { CanvasArea } from './canvas-area.tsx';
import { CanvasReadouts, ComponentBanner, NoComponents } from './canvas-notes.tsx';
import { CanvasRuler } from './canvas-ruler.tsx';
import { followZoomPercent } from './canvas-view.ts';
import { liveCanvas, resetLiveCanvas } from './live-canvas.ts';
import { NativeCanvasVeil } from './native-canvas-veil.tsx';
import './canvas.css';

/** Shows the edited screen or component, and lets the user change it by hand. */
export function DesignCanvas() {
  const hasRulers = useDesign((state) => state.showRulers);
  const isComponent = useDesign((state) => state.activeComponentId !== null);
  const lacksComponents = useDesign(
    ({ leftPanelTab, activeComponentId, kzProject }) =>
      leftPanelTab === 'component' && !activeComponentId && !kzProject?.components?.length,
  );
  const zoomPercent = useDesign((state) => state.canvasZoom);
  useEffect(() => resetLiveCanvas, []);
  useEffect(
    () => liveCanvas.setState(({ view }) => ({ view: followZoomPercent(view, zoomPercent) })),
    [zoomPercent],
  );
  return (
    <div className="design-canvas" data-rulers={hasRulers || undefined}>
      {hasRulers && <CanvasRuler orientation="horizontal" />}
      {hasRulers && <CanvasRuler orientation="vertical" />}
      <div className="canvas-viewport">
        <CanvasArea />
        {hasRulers && <CanvasReadouts />}
        {isComponent && <ComponentBanner />}
        {lacksComponents && <NoComponents />}
        <NativeCanvasVeil />
      </div>
    </div>
  );
}
