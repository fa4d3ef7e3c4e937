import type {
  CollisionDetection,
  DragEndEvent,
  DragMoveEvent,
  DroppableContainer,
} from '@dnd-kit/core';
import { useEffect, useRef } from 'react';
import { type DropPlacement, dropPlacement } from '../../../model/geometry/drop-placement.ts';
import { isContainerWidget } from '../../../model/widgets/widget-catalogue.ts';
import type { Point } from '../../../model/geometry/box.ts';
import { setDropTargetHighlight } from '../../controls/drop-target-highlight.ts';
import { designStore } from '../../state/design-store.ts';
import { findEditedWidget } from '../../state/edited-document.ts';
import { pageKey, rootKey } from '../tree/tree-rows.ts';
import { dropOnCanvas, findCanvasSpot } from './canvas-drops.ts';
import type { DragPayload } from './drag-payload.ts';
import { findTreeRow, markTreeDrop } from './tree-drop-mark.ts';
import {
  dropTreeNodeOnNode,
  dropWidgetIntoContainer,
  moveWidgetToScreenRoot,
} from '../../state/actions/tree-drops.ts';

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
