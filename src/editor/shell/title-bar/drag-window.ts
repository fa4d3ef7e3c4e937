import type { PointerEvent as PointerPress } from 'react';
import { hostWindow } from '../../state/host-window.ts';

/** Moves the window with the pointer. Places on the page don't help: the page moves along. */
export function dragWindow(press: PointerPress<HTMLElement>): void {
  const isOnButton = press.target instanceof Element && press.target.closest('button');
  if (press.button !== 0 || isOnButton) return;
  const handle = press.currentTarget;
  let last = { x: press.screenX, y: press.screenY };
  const ending = new AbortController();
  handle.setPointerCapture(press.pointerId);
  handle.addEventListener('lostpointercapture', () => ending.abort(), { once: true });
  handle.addEventListener(
    'pointermove',
    ({ screenX: x, screenY: y }: PointerEvent) => {
      hostWindow()?.moveWindowBy(x - last.x, y - last.y);
      last = { x, y };
    },
    ending,
  );
}
