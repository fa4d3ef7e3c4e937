import {
  type FocusEvent,
  type KeyboardEvent,
  type RefObject,
  useLayoutEffect,
  useRef,
} from 'react';
import type { Point } from '../../model/widgets/widget-lists.ts';
import { arrowSteps } from './arrow-steps.ts';

/** Tab goes to one of the buttons in a box, and past the others. The arrow keys lead to those. */
export function useOneTabStop(box: RefObject<HTMLElement | null>) {
  const lastFocused = useRef<Element>(null);
  const lastRow = useRef(0);
  const hasFocus = useRef(false);
  const placeStop = () => {
    const buttons = buttonsIn(box.current);
    const stop = buttons.find((button) => button === lastFocused.current) ?? buttons[0];
    for (const button of buttons) button.tabIndex = button === stop ? 0 : -1;
  };
  // Without dependencies: a search may have taken the stop away.
  useLayoutEffect(() => {
    placeStop();
    // A button that is taken off the page while it has the focus is never left.
    if (!hasFocus.current || lastFocused.current?.isConnected) return;
    hasFocus.current = false;
    rowAt(box.current, lastRow.current)?.focus();
  });
  return {
    onFocus({ target, currentTarget }: FocusEvent) {
      hasFocus.current = true;
      lastFocused.current = target;
      lastRow.current = [...currentTarget.children].findIndex((row) => row.contains(target));
      placeStop();
    },
    onBlur() {
      hasFocus.current = false;
    },
    onKeyDown(event: KeyboardEvent) {
      const buttons = buttonsIn(box.current);
      const from = buttons.findIndex((button) => button === event.target);
      const step = arrowSteps[event.key];
      if (!step || from < 0) return;
      event.preventDefault();
      buttons[step(buttons.map(placeOf), from)]?.focus();
    },
  };
}

/** What has moved up into the place of a deleted row, or else the last one. */
function rowAt(box: HTMLElement | null, index: number): HTMLButtonElement | undefined {
  const row = box?.children[index] ?? box?.lastElementChild;
  return row ? buttonsIn(row)[0] : undefined;
}

/** Those of one row may be of different heights, but their middles lie on one line. */
function placeOf(button: HTMLElement): Point {
  const { x, y, height } = button.getBoundingClientRect();
  return { x, y: y + height / 2 };
}

const buttonsIn = (box: Element | null): readonly HTMLButtonElement[] => [
  ...(box?.querySelectorAll<HTMLButtonElement>('button:enabled') ?? []),
];
