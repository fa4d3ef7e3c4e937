import type { PointerEvent as PointerPress } from 'react';

/** Tells how far the pressed pointer has gone, anywhere on the screen, until it is released. */
export function followPointer(press: PointerPress, onMove: (dx: number, dy: number) => void): void {
  const handle = press.currentTarget;
  const follow = ({ clientX, clientY }: { clientX: number; clientY: number }) =>
    onMove(clientX - press.clientX, clientY - press.clientY);
  handle.setPointerCapture(press.pointerId);
  const ending = new AbortController();
  handle.addEventListener('lostpointercapture', () => ending.abort(), { once: true });
  handle.addEventListener('pointermove', (event) => follow(event as PointerEvent), ending);
}
