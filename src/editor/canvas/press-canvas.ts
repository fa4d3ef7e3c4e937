import type { PointerEvent } from 'react';
import type { FrameHandle } from '../../model/geometry/component-frame.ts';
import type { ResizeCorner } from '../../model/geometry/snapping.ts';
import { designStore } from '../state/design-store.ts';
import { startMarquee, startPan } from './background-gestures.ts';
import { isInnerWidget } from './expanded-tree.ts';
import { selectOnCanvas } from './select-on-canvas.ts';
import { frameHandleUnder, startFrameDrag } from './start-frame-drag.ts';
import { startWidgetDrag } from './widget-drag.ts';
import { startWidgetResize } from './widget-resize.ts';

/** Starts the gesture that belongs to what the pointer is pressed on. */
export function pressCanvas(press: PointerEvent<HTMLElement>): void {
  if (press.button === 1) return startPan(press);
  if (press.button !== 0 || !(press.target instanceof HTMLElement)) return;
  const { target } = press;
  const { frameHandle, resizeCorner, resizedWidget } = target.dataset;
  if (frameHandle) return startFrameDrag(press, target, frameHandle as FrameHandle);
  if (resizedWidget) {
    return startWidgetResize(press, target, resizedWidget, resizeCorner as ResizeCorner);
  }
  const overlay = overlayOf(target);
  if (overlay) return pressWidget(press, overlay.element, overlay.id);

  const handle = frameHandleUnder(press);
  if (handle) return startFrameDrag(press, press.currentTarget, handle);
  if (press.shiftKey || press.ctrlKey || press.metaKey) return startMarquee(press);
  startPan(press);
}

/** The widget whose overlay an element belongs to. */
export function overlayOf(
  target: EventTarget,
): { readonly element: HTMLElement; readonly id: string } | undefined {
  if (!(target instanceof Element)) return undefined;
  const element = target.closest<HTMLElement>('[data-widget-overlay]');
  const id = element?.dataset.widgetOverlay;
  return element && id !== undefined ? { element, id } : undefined;
}

/** Selects what the pointer is pressed on, and drags it from there. */
function pressWidget(press: PointerEvent, overlay: Element, id: string): void {
  const plan = planWidgetPress(
    {
      id,
      isAdditive: press.shiftKey || press.ctrlKey || press.metaKey,
      picksBelow: press.altKey,
      stack: widgetIdsAtPoint(press.clientX, press.clientY),
    },
    designStore.getState().selectedIds,
    pickedBelowId,
  );
  const { select, dragId, clickId } = plan;
  pickedBelowId = plan.pickedBelowId;
  if (select) selectOnCanvas(select.id, select.additive);
  if (!dragId) return;
  startWidgetDrag(press, overlay, dragId, () => {
    if (clickId === undefined) return;
    pickedBelowId = undefined;
    selectOnCanvas(clickId);
  });
}

/** The widget that the last press with Alt has picked from under others. */
let pickedBelowId: string | undefined;

/** Topmost first. */
function widgetIdsAtPoint(x: number, y: number): string[] {
  const elements = document.elementsFromPoint(x, y) as HTMLElement[];
  return elements.flatMap(({ dataset }) => dataset.widgetOverlay ?? []);
}

/** The pointer goes down on a widget. */
export interface WidgetPress {
  readonly id: string;
  /** Shift, Ctrl or Meta. */
  readonly isAdditive: boolean;
  /** Alt. */
  readonly picksBelow: boolean;
  /** The widgets under the pointer, topmost first. */
  readonly stack: readonly string[];
}

export interface WidgetPressPlan {
  readonly select?: { readonly id: string; readonly additive: boolean };
  /** Follows the pointer from now on, together with the rest of the selection it belongs to. */
  readonly dragId?: string;
  /** Is selected alone if the pointer doesn't move before it is released. */
  readonly clickId?: string;
  /** Lies under others; the next press on them still drags it. */
  readonly pickedBelowId?: string;
}

export function planWidgetPress(
  { id, isAdditive, picksBelow, stack }: WidgetPress,
  selectedIds: readonly string[],
  pickedBelowId?: string,
): WidgetPressPlan {
  if (picksBelow) {
    const picked = nextStackedWidgetId(stack, selectedIds, id);
    const select = { id: picked, additive: isAdditive };
    return isAdditive ? { select } : { select, dragId: draggable(picked), pickedBelowId: picked };
  }
  if (isAdditive) return { select: { id, additive: true } };
  if (
    pickedBelowId !== undefined &&
    selectedIds.includes(pickedBelowId) &&
    stack.indexOf(pickedBelowId) > stack.indexOf(id)
  ) {
    return { dragId: pickedBelowId, clickId: id, pickedBelowId };
  }
  // A press on one of several selected widgets may be the start of moving them all.
  if (selectedIds.length > 1 && selectedIds.includes(id)) return { dragId: id, clickId: id };
  return { select: { id, additive: false }, dragId: draggable(id) };
}

/** Goes one widget deeper than the topmost selected one, and from the lowest back to the top. */
function nextStackedWidgetId(
  stack: readonly string[],
  selectedIds: readonly string[],
  ownId: string,
): string {
  const ids = [...new Set(stack)];
  const selectedAt = ids.findIndex((id) => selectedIds.includes(id));
  return ids[(selectedAt + 1) % ids.length] ?? ownId;
}

/** An inner widget of a component instance has the place that its component gives it. */
function draggable(id: string): string | undefined {
  return isInnerWidget(id) ? undefined : id;
}
