import type { PointerEvent } from 'react';
import type { FrameHandle } from '../../model/geometry/component-frame.ts';
import type { ResizeCorner } from '../../model/geometry/snapping.ts';
import { startMarquee, startPan } from './background-gestures.ts';
import { pressWidget } from './press-widget.ts';
import { frameHandleUnder, startFrameDrag } from './start-frame-drag.ts';
import { startWidgetResize } from './start-widget-resize.ts';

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
