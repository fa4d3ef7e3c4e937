import type {
  CollisionDetection,
  DragEndEvent,
  DragMoveEvent,
  DroppableContainer,
} from '@dnd-kit/core';
import { useEffect, useRef } from 'react';
import type { Point } from '../../../model/geometry/box.ts';
import type { DropContainer } from '../../../model/geometry/drop-container.ts';
import { type DropPlacement, dropPlacement } from '../../../model/geometry/drop-placement.ts';
import { clientToDisplayPoint } from '../../../model/geometry/pointer.ts';
import { isContainerWidget } from '../../../model/widgets/widget-catalogue.ts';
import { containerAt } from '../../controls/container-at.ts';
import { setDropTargetHighlight } from '../../controls/drop-target-highlight.ts';
import {
  dropTreeNodeOnNode,
  dropWidgetIntoContainer,
  moveWidgetToScreenRoot,
} from '../../state/actions/tree-drops.ts';
import { design, designStore } from '../../state/design-store.ts';
import { displaySize, documentFrame, findEditedWidget } from '../../state/edited-document.ts';
import { pageKey, rootKey } from '../tree/tree-rows.ts';
import type { DragPayload, PaletteDrag } from './drag-payload.ts';
import { findTreeRow, markTreeDrop } from './tree-drop-mark.ts';

/** Shows where a drop would go, and carries it out. */
export function useDragDropController() {
  const pointer = useRef<Point>({ x: 0, y: 0 });
  const targets = useRef<readonly DroppableContainer[]>([]);
  useEffect(() => {
    const following = new AbortController();
    const options = { capture: true, signal: following.signal };
    const follow = ({ clientX: x, clientY: y }: PointerEvent) => {
      pointer.current = { x, y };
    };
    window.addEventListener('pointermove', follow, options);
    window.addEventListener('pointerup', follow, options);
    return () => following.abort();
  }, []);

  const findTarget: CollisionDetection = (drag) => {
    targets.current = drag.droppableContainers;
    const target = targetAt(drag.pointerCoordinates, targets.current);
    return target ? [target] : [];
  };
  return {
    findTarget,
    handleDragMove({ active, over }: Pick<DragMoveEvent, 'active' | 'over'>) {
      const dragged = payloadOf(active);
      if (dragged?.source === 'palette') {
        // A window or a panel may lie over the canvas.
        const spot = over?.id === 'design-canvas' ? findCanvasSpot(pointer.current) : undefined;
        setDropTargetHighlight(spot?.container?.id ?? null);
      }
      if (dragged?.source === 'widget-tree') markRow(payloadOf(over), pointer.current);
    },
    handleDragEnd({ active }: Pick<DragEndEvent, 'active'>) {
      const dragged = payloadOf(active);
      // What dnd-kit has drawn last may be older than a quick drop.
      const over = targetAt(pointer.current, targets.current);
      if (dragged?.source === 'palette' && over?.id === 'design-canvas') {
        dropOnCanvas(dragged, pointer.current);
      }
      if (dragged?.source === 'widget-tree') {
        dropOnTree(dragged.widgetId, payloadOf(over), pointer.current);
      }
    },
  };
}

/** Leaves out rows that are scrolled out of sight, and a canvas under a window. */
function targetAt(
  point: Point | null,
  targets: readonly DroppableContainer[],
): DroppableContainer | undefined {
  if (!point) return undefined;
  const { x, y } = point;
  const shown = document.elementFromPoint(x, y);
  return targets.find(({ node }) => {
    // What lies over the canvas itself, such as a banner, stands beside it.
    if (!node.current?.parentElement?.contains(shown)) return false;
    const { left, right, top, bottom } = node.current.getBoundingClientRect();
    return x >= left && x <= right && y >= top && y <= bottom;
  });
}

export function clearDropMarks(): void {
  setDropTargetHighlight(null);
  markTreeDrop();
}

function markRow(target: DragPayload | undefined, pointer: Point): void {
  switch (target?.source) {
    case 'widget-tree-root':
      return markTreeDrop(rootKey(target.screenId));
    case 'widget-tree-slot':
      return markTreeDrop(pageKey(target.widgetId, target.slot));
    case 'widget-tree':
      return markTreeDrop(target.widgetId, placementOn(target.widgetId, pointer));
    default:
      return markTreeDrop();
  }
}

function dropOnTree(id: string, target: DragPayload | undefined, pointer: Point): void {
  switch (target?.source) {
    case 'widget-tree-root':
      designStore.run(moveWidgetToScreenRoot, id);
      break;
    case 'widget-tree-slot':
      designStore.run(dropWidgetIntoContainer, id, target.widgetId, target.slot);
      break;
    case 'widget-tree':
      designStore.run(
        dropTreeNodeOnNode,
        id,
        target.widgetId,
        placementOn(target.widgetId, pointer),
      );
  }
}

function placementOn(widgetId: string, { y }: Point): DropPlacement {
  const target = findEditedWidget(designStore.getState(), widgetId);
  const row = findTreeRow(widgetId)?.getBoundingClientRect();
  return target && row ? dropPlacement(isContainerWidget(target.type), row, y) : 'before';
}

const payloadOf = (item: Pick<DroppableContainer, 'data'> | null | undefined) =>
  item?.data.current as DragPayload | undefined;

/** What the pointer is over, in pixels of the display. Nothing while the canvas isn't shown. */
interface CanvasSpot extends Point {
  readonly container: DropContainer | undefined;
}

function findCanvasSpot(pointer: Point): CanvasSpot | undefined {
  const stage = document.querySelector('[data-canvas-frame]')?.getBoundingClientRect();
  if (!stage) return undefined;
  const state = designStore.getState();
  const spot = clientToDisplayPoint(pointer, stage, displaySize(state).w);
  return { ...spot, container: containerAt(state, spot) };
}

/** Adds a widget or an instance whose top left corner is at the pointer. */
function dropOnCanvas({ type, componentId }: PaletteDrag, pointer: Point): void {
  const spot = findCanvasSpot(pointer);
  if (!spot) return;
  const { container } = spot;
  const frame = documentFrame(designStore.getState());
  const x = Math.round(spot.x - (container?.originX ?? frame.x));
  const y = Math.round(spot.y - (container?.originY ?? frame.y));
  if (componentId === undefined) design.addWidget(type, x, y, container?.id);
  else design.addComponentInstance(componentId, x, y, container?.id);
}
