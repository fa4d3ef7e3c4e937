import {
  DndContext,
  DragOverlay,
  type Modifier,
  PointerSensor,
  useDndContext,
  useSensor,
  useSensors,
} from '@dnd-kit/core';
import { type ReactNode, useEffect, useState } from 'react';
import { findComponentById } from '../../../model/components/component-def.ts';
import { snapOverlayToPointer } from '../../../model/geometry/pointer.ts';
import { guardDrag } from '../../controls/guard-drag.ts';
import { WidgetTypeIcon } from '../../controls/widget-type-icon.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { useWidgetRegistry } from '../../preview/editor-profiles.ts';
import { useDesign } from '../../state/use-design.ts';
import type { DragPayload, PaletteDrag } from './drag-payload.ts';
import { clearDropMarks, useDragDropController } from './use-drag-drop-controller.ts';
import './drag.css';

/** Around all between which something can be dragged: the palette, the canvas and the tree. */
export function DragArea({ children }: { readonly children: ReactNode }) {
  const sensors = useSensors(useSensor(PointerSensor, pointerOptions));
  const { findTarget, handleDragMove, handleDragEnd } = useDragDropController();
  const [fromPalette, setFromPalette] = useState<PaletteDrag>();
  return (
    <DndContext
      sensors={sensors}
      collisionDetection={findTarget}
      autoScroll={treeScrolling}
      accessibility={{ announcements: silent }}
      onDragStart={({ active }) => {
        const dragged = active.data.current as DragPayload | undefined;
        if (dragged?.source === 'palette') setFromPalette(dragged);
      }}
      onDragMove={handleDragMove}
      // The target of a move is known only after it.
      onDragOver={handleDragMove}
      onDragEnd={(event) => {
        handleDragEnd(event);
        setFromPalette(undefined);
      }}
      onDragCancel={() => setFromPalette(undefined)}
    >
      <DragGuard />
      {children}
      {/* A row of the tree is dragged itself. */}
      {fromPalette && (
        <DragOverlay
          dropAnimation={null}
          modifiers={[snapDragOverlayToCursor]}
          zIndex={10000}
          style={{ pointerEvents: 'none' }}
        >
          <PaletteDragPreview {...fromPalette} />
        </DragOverlay>
      )}
    </DndContext>
  );
}

/** A shorter way is a click. */
const pointerOptions = { activationConstraint: { distance: 5 } };

/** Slow enough to stop at a row: of a low tree only a few are in sight. */
const treeScrolling = { canScroll: (element: Element) => element.role === 'tree', interval: 30 };

function DragGuard() {
  const isDragging = useDndContext().active !== null;
  useEffect(() => {
    if (!isDragging) return;
    const guarding = new AbortController();
    guardDrag(guarding.signal);
    return () => {
      guarding.abort();
      // Not with the drop: dnd-kit may still tell of a move after it.
      clearDropMarks();
    };
  }, [isDragging]);
  return null;
}

const snapDragOverlayToCursor: Modifier = ({ transform, activatorEvent, activeNodeRect }) => {
  if (!(activatorEvent instanceof PointerEvent)) return transform;
  const { clientX: x, clientY: y } = activatorEvent;
  return snapOverlayToPointer(transform, { x, y }, activeNodeRect);
};

/** There is no dragging by keyboard, and these texts would be in English only. */
const silent = {
  onDragStart: () => undefined,
  onDragOver: () => undefined,
  onDragEnd: () => undefined,
  onDragCancel: () => undefined,
};

/** A box as large as what is being dragged will be on the canvas. */
function PaletteDragPreview({ type, componentId }: PaletteDrag) {
  const t = useTexts();
  const zoom = useDesign((state) => state.canvasZoom) / 100;
  const component = useDesign(({ kzProject }) =>
    findComponentById(kzProject?.components, componentId),
  );
  const def = useWidgetRegistry().findByType(type);
  const size = component ?? def?.defaultSize;
  if (!size) return null;

  const width = Math.max(1, Math.round(size.w * zoom));
  const height = Math.max(1, Math.round(size.h * zoom));
  const iconSize = Math.max(14, Math.min(28, Math.round(Math.min(width, height) * 0.45)));
  const hasRoomForLabel = height >= 34 && width >= 52;
  const label = component?.name ?? t(`palette.widgets.${type}`, { defaultValue: type });
  return (
    <div className="drag-preview" style={{ width, height }}>
      <WidgetTypeIcon type={type} size={iconSize} />
      {hasRoomForLabel && <span className="cut">{label}</span>}
    </div>
  );
}
