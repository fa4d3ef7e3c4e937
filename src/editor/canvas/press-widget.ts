import type { PointerEvent } from 'react';
import { designStore } from '../state/design-store.ts';
import { selectOnCanvas } from './select-on-canvas.ts';
import { startWidgetDrag } from './start-widget-drag.ts';
import { planWidgetPress } from './widget-press.ts';

/** Selects what the pointer is pressed on, and drags it from there. */
export function pressWidget(press: PointerEvent, overlay: Element, id: string): void {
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
