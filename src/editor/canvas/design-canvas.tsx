import { useEffect, useEffectEvent } from 'react';
import { buildRevealStore } from '../state/build-reveal.ts';
import { useDesign } from '../state/use-design.ts';
import { CanvasArea } from './canvas-area.tsx';
import { CanvasReadouts, ComponentBanner, NoComponents } from './canvas-notes.tsx';
import { CanvasRuler } from './canvas-ruler.tsx';
import { followZoomPercent } from './canvas-view.ts';
import { centreDesign } from './centre-design.ts';
import { CodeCardPlace, type CodeCardPlaceProps } from './code-card-place.tsx';
import { DeviceBadge } from './device/device-frame.tsx';
import { useIsDevicePreview } from './device/device-preview.ts';
import { RendererSwitch } from './device/renderer-switch.tsx';
import { useNativePreview } from './device/use-native-preview.ts';
import { liveCanvas, resetLiveCanvas } from './live-canvas.ts';
import { useDisplaySize } from './use-display-size.ts';
import { useNativeCanvas } from './use-native-canvas.ts';
import './canvas.css';

/** Shows the edited screen or component, and lets the user change it by hand. */
export function DesignCanvas({ CodeCard }: CodeCardPlaceProps) {
  const hasRulers = useDesign((state) => state.showRulers);
  const isComponent = useDesign((state) => state.activeComponentId !== null);
  const isDevice = useIsDevicePreview();
  const lacksComponents = useDesign(
    ({ leftPanelTab, activeComponentId, kzProject }) =>
      leftPanelTab === 'component' && !activeComponentId && !kzProject?.components?.length,
  );
  useEffect(() => resetLiveCanvas, []);
  useCanvasView();
  useNativeCanvas();
  useNativePreview();
  useRevealEnd();
  return (
    <div className="design-canvas" data-rulers={hasRulers || undefined}>
      {hasRulers && <CanvasRuler orientation="horizontal" />}
      {hasRulers && <CanvasRuler orientation="vertical" />}
      <div className="canvas-viewport">
        <CanvasArea />
        {hasRulers && <CanvasReadouts />}
        {!lacksComponents && <RendererSwitch />}
        {isDevice && <DeviceBadge />}
        {isComponent && <ComponentBanner />}
        {lacksComponents && <NoComponents />}
        <CodeCardPlace CodeCard={CodeCard} />
      </div>
    </div>
  );
}

/** Another project, component or display size begins in the middle. The toolbar's zoom is kept. */
function useCanvasView(): void {
  const display = useDisplaySize();
  const projectFile = useDesign((state) => state.projectFilePath);
  const componentId = useDesign((state) => state.activeComponentId);
  useEffect(centreDesign, [display, projectFile, componentId]);

  const percent = useDesign((state) => state.canvasZoom);
  const zoom = useEffectEvent(() =>
    liveCanvas.setState(({ view }) => ({ view: followZoomPercent(view, display, percent) })),
  );
  useEffect(() => zoom(), [percent]);
}

/** Whoever goes on working wants to see everything. */
function useRevealEnd(): void {
  const screenId = useDesign((state) => state.activeScreenId);
  const { finish } = buildRevealStore.getState();
  useEffect(() => finish, [screenId, finish]);
  useEffect(() => {
    const input = ['pointerdown', 'keydown'];
    for (const name of input) addEventListener(name, finish, true);
    return () => {
      for (const name of input) removeEventListener(name, finish, true);
    };
  }, [finish]);
}
