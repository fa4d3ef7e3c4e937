import type { ReactNode } from 'react';
import type { RenderEntry } from '../../model/geometry/render-list.ts';
import type { ResizeCorner } from '../../model/geometry/snapping.ts';
import { markPlace } from './canvas-marks.tsx';
import { stageBox } from './canvas-scene.ts';
import { isInnerWidget } from './expanded-tree.ts';
import { useLiveCanvas } from './live-canvas.ts';
import { overlayTransform, useTransformContext, zoomTransform } from './overlay-transform.ts';
import { useCanvasScene } from './use-canvas-scene.ts';
import { useSelectedOverlays } from './use-selected-overlays.ts';

/** Names and handles would cover the design if more widgets than this had them. */
const maxDetailed = 50;

/** Borders, names and handles of the selected widgets. */
export function SelectionMarks() {
  const { byId } = useCanvasScene();
  const selectedIds = useSelectedOverlays();
  const isFrameMoving = useLiveCanvas((live) => live.framePreview !== null);
  if (isFrameMoving) return null;
  return (
    <MovingMarks>
      {[...selectedIds].map((id) => {
        const entry = byId.get(id);
        return (
          entry && (
            <SelectionMark key={id} entry={entry} isDetailed={selectedIds.size <= maxDetailed} />
          )
        );
      })}
    </MovingMarks>
  );
}

/** Follows the pointer with the widgets: what is dragged is always the selection. */
function MovingMarks({ children }: { readonly children: ReactNode }) {
  const dx = useLiveCanvas((live) => live.gesture?.dx ?? 0);
  const dy = useLiveCanvas((live) => live.gesture?.dy ?? 0);
  const scale = useLiveCanvas((live) => live.view.scale);
  const transform = dx || dy ? `translate(${dx * scale}px, ${dy * scale}px)` : undefined;
  return (
    <div className="mark-layer" style={{ transform }}>
      {children}
    </div>
  );
}

interface SelectionMarkProps {
  readonly entry: RenderEntry;
  readonly isDetailed: boolean;
}

function SelectionMark({ entry, isDetailed }: SelectionMarkProps) {
  const { id, varName, componentId } = entry.widget;
  const transform = overlayTransform(entry.widget, useTransformContext());
  const scale = useLiveCanvas((live) => live.view.scale);
  const isResizable = isDetailed && !componentId && !isInnerWidget(id);
  return (
    <div
      className="mark selection-mark"
      style={{ ...markPlace(stageBox(entry)), ...zoomTransform(transform, scale) }}
    >
      {isDetailed && <span className="canvas-tag">{varName}</span>}
      {isResizable &&
        resizeHandleCorners.map((corner) => (
          <i
            key={corner}
            className={`canvas-handle ${corner}`}
            data-resize-corner={corner}
            data-resized-widget={id}
          />
        ))}
    </div>
  );
}

const resizeHandleCorners: readonly ResizeCorner[] = ['nw', 'ne', 'sw', 'se'];
