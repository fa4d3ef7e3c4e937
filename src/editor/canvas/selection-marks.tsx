import type { ReactNode } from 'react';
import type { Size } from '../../model/geometry/box.ts';
import type { RenderEntry } from '../../model/geometry/render-list.ts';
import type { ResizeCorner } from '../../model/geometry/snapping.ts';
import { markPlace } from './canvas-marks.tsx';
import { stageBox } from './canvas-scene.ts';
import { CodeCardToggle } from './code-card-place.tsx';
import { useDrawnSizes } from './device/device-preview.ts';
import { isInnerWidget } from './expanded-tree.ts';
import { useLiveCanvas } from './live-canvas.ts';
import {
  contentTransforms,
  stageTransform,
  useTransformContext,
  zoomTransform,
} from './overlay-transform.ts';
import { useCanvasScene } from './use-canvas-scene.ts';
import { useSelectedOverlays } from './use-selected-overlays.ts';

/** Names and handles would cover the design if more widgets than this had them. */
const maxDetailed = 50;

/** Borders, names and handles of the selected widgets. */
export function SelectionMarks() {
  const { entries, byId } = useCanvasScene();
  const selectedIds = useSelectedOverlays();
  const context = useTransformContext();
  const drawnSizes = useDrawnSizes();
  const transforms = contentTransforms(entries, context);
  const isFrameMoving = useLiveCanvas((live) => live.framePreview !== null);
  if (isFrameMoving) return null;
  return (
    <MovingMarks>
      {[...selectedIds].map((id) => {
        const entry = byId.get(id);
        return (
          entry && (
            <SelectionMark
              key={id}
              entry={entry}
              drawnSize={drawnSizes.get(id)}
              transform={stageTransform(entry, transforms, context)}
              isDetailed={selectedIds.size <= maxDetailed}
            />
          )
        );
      })}
    </MovingMarks>
  );
}

/** Follows the pointer with the widgets: what is dragged is always the selection. */
function MovingMarks({ children }: { readonly children: ReactNode }) {
  const shift = useLiveCanvas((live) => live.gesture?.shift);
  const scale = useLiveCanvas((live) => live.view.scale);
  const transform = shift && `translate(${shift.x * scale}px, ${shift.y * scale}px)`;
  return (
    <div className="mark-layer" style={{ transform }}>
      {children}
    </div>
  );
}

interface SelectionMarkProps {
  readonly entry: RenderEntry;
  readonly drawnSize: Size | undefined;
  /** About the stage's corner. */
  readonly transform: string;
  readonly isDetailed: boolean;
}

function SelectionMark({ entry, drawnSize, transform, isDetailed }: SelectionMarkProps) {
  const { id, varName, componentId } = entry.widget;
  const { w, h } = drawnSize ?? entry.widget;
  const box = { ...stageBox(entry), w, h };
  const transformOrigin = `${-box.x}px ${-box.y}px`;
  const scale = useLiveCanvas((live) => live.view.scale);
  const isResizable = isDetailed && !componentId && !isInnerWidget(id);
  return (
    <div
      className="mark selection-mark"
      style={{ ...markPlace(box), ...zoomTransform({ transform, transformOrigin }, scale) }}
    >
      {isDetailed && (
        <span className="canvas-tag">
          {varName}
          <CodeCardToggle widgetId={id} />
        </span>
      )}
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
