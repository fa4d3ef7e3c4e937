import type { PointerEvent as PointerPress } from 'react';
import { guardDrag } from '../controls/guard-drag.ts';

/** Where the pointer is since it was pressed. */
export interface PressedPointer {
  readonly clientX: number;
  readonly clientY: number;
  /** In screen pixels, from where it was pressed. */
  readonly dx: number;
  readonly dy: number;
  readonly ctrlKey: boolean;
  readonly shiftKey: boolean;
}

export interface Gesture {
  /** The browser hands on no more than one movement a frame. */
  readonly move: (pointer: PressedPointer) => void;
  readonly end: (pointer: PressedPointer) => void;
  /** Escape was pressed, or the system took the pointer away. */
  readonly cancel: () => void;
}

/** Lets a gesture follow a pressed pointer, also outside the window, until it is released. */
export function followPress(press: PointerPress, holder: Element, gesture: Gesture): void {
  const following = new AbortController();
  const { signal } = following;

  const pointerOf = ({ clientX, clientY, ctrlKey, shiftKey }: PointerEvent): PressedPointer => ({
    clientX,
    clientY,
    dx: clientX - press.clientX,
    dy: clientY - press.clientY,
    ctrlKey,
    shiftKey,
  });
  const cancel = () => {
    following.abort();
    gesture.cancel();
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
    gesture.end(pointerOf(event));
  });
  on('lostpointercapture', cancel);
  window.addEventListener(
    'keydown',
    (event) => {
      if (event.key !== 'Escape') return;
      event.stopImmediatePropagation();
      cancel();
    },
    { signal, capture: true },
  );
}
