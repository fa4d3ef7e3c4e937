/*
 * Lays an overlay over each widget of the scene that can be reached, and marks the selected ones.
 * Scene, drawn sizes and transforms come in through hooks and go down to the overlays as props.
 * The selection takes another path: a component that renders nothing sets an attribute on the
 * finished elements, so a new selection doesn't render the overlays again.
 */
import { useLayoutEffect } from 'react';
import { parseInstanceWidgetKey } from '../../model/components/component-instances.ts';
import type { RenderEntry } from '../../model/geometry/render-list.ts';
import { findWidgetOverlay } from '../controls/find-widget-overlay.ts';
import { widgetTransform } from '../preview/widget-transform.ts';
import { useDesign } from '../state/use-design.ts';
import { useDrawnSizes } from './device/device-preview.ts';
import { useEnteredInstance } from './entered-instance.ts';
import { useLiveCanvas } from './live-canvas.ts';
import { contentTransforms, useTransformContext } from './overlay-transform.ts';
import { useCanvasScene } from './use-canvas-scene.ts';
import { useSelectedOverlays } from './use-selected-overlays.ts';
import { WidgetOverlay } from './widget-overlay.tsx';

/** The overlays of all widgets, in drawing order. */
export function OverlayLayer() {
  const { entries } = useCanvasScene();
  const enteredId = useEnteredInstance();
  const context = useTransformContext();
  const drawnSizes = useDrawnSizes();
  const hasOutlines = useDesign((state) => state.showWidgetOutlines);
  const transforms = contentTransforms(entries, context);
  // Selecting the comparison instead of the box keeps the layer from rendering at each step of a
  // frame drag; it renders when the drag starts and ends.
  const isFrameMoving = useLiveCanvas((live) => live.framePreview !== null);
  return (
    <div
      className="overlay-layer"
      data-outlined={hasOutlines || undefined}
      style={{ visibility: isFrameMoving ? 'hidden' : undefined }}
    >
      <SelectedOverlays entries={entries} />
      {entries.map(({ widget, offsetX, offsetY, parentId }) => {
        const inner = parseInstanceWidgetKey(widget.id);
        // Inner widgets get an overlay only while their own instance is entered. Otherwise a press
        // can't land on them.
        if (inner && inner.instanceId !== enteredId) return null;
        // Width and height come from the same source, either the drawn size or the widget's own,
        // never one from each.
        const { w, h } = drawnSizes.get(widget.id) ?? widget;
        return (
          <WidgetOverlay
            key={widget.id}
            widget={widget}
            w={w}
            h={h}
            offsetX={offsetX}
            offsetY={offsetY}
            inherited={transforms.get(parentId)}
            {...widgetTransform(widget, context)}
          />
        );
      })}
    </div>
  );
}

/** Marks them by hand: drawing all overlays anew would make a click wait for a thousand widgets. */
function SelectedOverlays({ entries }: { readonly entries: readonly RenderEntry[] }) {
  const selectedIds = useSelectedOverlays();
  // Runs once the overlays are in the DOM and before the browser paints. The entries are a
  // dependency because a newly mounted overlay lacks the attribute even if the selection is
  // unchanged.
  useLayoutEffect(() => {
    const overlays = [...selectedIds].map(findWidgetOverlay);
    for (const overlay of overlays) overlay?.setAttribute('data-selected', '');
    // Clears the very elements that were marked, since a new lookup by id could find others or
    // none.
    return () => overlays.forEach((overlay) => overlay?.removeAttribute('data-selected'));
  }, [selectedIds, entries]);
  return null;
}
