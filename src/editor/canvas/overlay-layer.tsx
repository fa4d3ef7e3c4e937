import { parseInstanceWidgetKey } from '../../model/components/component-instances.ts';
import { useDesign } from '../state/use-design.ts';
import { useEnteredInstance } from './entered-instance.ts';
import { useLiveCanvas } from './live-canvas.ts';
import { overlayTransform, useTransformContext } from './overlay-transform.ts';
import { useCanvasScene } from './use-canvas-scene.ts';
import { useSelectedOverlays } from './use-selected-overlays.ts';
import { WidgetOverlay } from './widget-overlay.tsx';

/** The overlays of all widgets, in drawing order. */
export function OverlayLayer() {
  const { entries } = useCanvasScene();
  const enteredId = useEnteredInstance();
  const selectedIds = useSelectedOverlays();
  const context = useTransformContext();
  const hasOutlines = useDesign((state) => state.showWidgetOutlines);
  const isFrameMoving = useLiveCanvas((live) => live.framePreview !== null);
  return (
    <div
      className="overlay-layer"
      data-outlined={hasOutlines || undefined}
      style={{ visibility: isFrameMoving ? 'hidden' : undefined }}
    >
      {entries.map(({ widget, offsetX, offsetY }) => {
        const inner = parseInstanceWidgetKey(widget.id);
        if (inner && inner.instanceId !== enteredId) return null;
        return (
          <WidgetOverlay
            key={widget.id}
            widget={widget}
            offsetX={offsetX}
            offsetY={offsetY}
            isSelected={selectedIds.has(widget.id)}
            {...overlayTransform(widget, context)}
          />
        );
      })}
    </div>
  );
}
