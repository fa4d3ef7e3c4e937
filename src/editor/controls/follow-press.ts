import type { PointerEvent as PointerPress } from 'react';
import { isEscape } from './pressed-key.ts';

/** Where the pointer is since it was pressed. */
export interface PressedPointer {
  readonly clientX: number;
  readonly clientY: number;
  /** On the screen, for a window that moves along. */
  readonly screenX: number;
  readonly screenY: number;
  /** In screen pixels, from where it was pressed. */
  readonly dx: number;
  readonly dy: number;
  readonly ctrlKey: boolean;
  readonly shiftKey: boolean;
}

export interface Gesture {
  /** The browser hands on no more than one movement a frame. */
  readonly move: (pointer: PressedPointer) => void;
  readonly end?: (pointer: PressedPointer) => void;
  /**
   * Escape was pressed, or the system took the pointer away. Without it, everything moves back to
   * where the pointer was pressed.
   */
  readonly cancel?: () => void;
}

/**
 * Begins every drag of the window: a gesture follows the pressed pointer, also outside the window,
 * until it is released.
 */
export function followPress(press: PointerPress, holder: Element, gesture: Gesture): void {
  const following = new AbortController();
  const { signal } = following;

  const pointerOf = (event: Omit<PressedPointer, 'dx' | 'dy'>): PressedPointer => ({
    clientX: event.clientX,
    clientY: event.clientY,
    screenX: event.screenX,
    screenY: event.screenY,
    dx: event.clientX - press.clientX,
    dy: event.clientY - press.clientY,
    ctrlKey: event.ctrlKey,
    shiftKey: event.shiftKey,
  });
  const cancel = () => {
    following.abort();
    if (gesture.cancel) gesture.cancel();
    else gesture.move(pointerOf(press));
  };
  const on = (type: string, listener: (event: PointerEvent) => void) =>
    // On the window, since the element may be gone before the pointer is released.
    window.addEventListener(
      type,
      (event) => {
        if ((event as PointerEvent).pointerId === press.pointerId) listener(event as PointerEvent);
      },
      { signal },
    );

  guardDrag(signal);
  holder.setPointerCapture(press.pointerId);
  on('pointermove', (event) => gesture.move(pointerOf(event)));
  on('pointerup', (event) => {
    following.abort();
    gesture.end?.(pointerOf(event));
  });
  // A finger is first held by what it has touched.
  on('lostpointercapture', () => holder.hasPointerCapture(press.pointerId) || cancel());
  window.addEventListener(
    'keydown',
    (event) => {
      if (!isEscape(event)) return;
      event.stopImmediatePropagation();
      cancel();
    },
    { signal, capture: true },
  );
}

/** Meanwhile keys don't edit the design, no menu opens, and nothing is zoomed or swiped. */
function guardDrag(signal: AbortSignal): void {
  const guard = (event: Event) => {
    // Ends the drag.
    if (event instanceof KeyboardEvent && isEscape(event)) return;
    // Without Ctrl the wheel scrolls, which brings a target into view.
    if (event instanceof WheelEvent && !event.ctrlKey) return;
    // A long touch, which has dragged nothing yet, opens the menu.
    if (event instanceof PointerEvent && event.pointerType === 'touch') return;
    event.preventDefault();
    event.stopImmediatePropagation();
  };
  for (const type of ['keydown', 'contextmenu', 'wheel', 'touchmove']) {
    window.addEventListener(type, guard, { signal, capture: true, passive: false });
  }
}
