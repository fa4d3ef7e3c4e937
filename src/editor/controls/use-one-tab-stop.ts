import {
  type FocusEvent,
  type KeyboardEvent,
  type RefObject,
  useEffect,
  useEffectEvent,
  useRef,
} from 'react';
import type { Point } from '../../model/geometry/box.ts';
import { designStore } from '../state/design-store.ts';
import { arrowSteps } from './arrow-steps.ts';

/** Tab goes to one of the buttons in a box, and past the others. The arrow keys lead to those. */
export function useOneTabStop(box: RefObject<HTMLElement | null>) {
  const lastFocused = useRef<Element>(null);
  const lastRow = useRef(0);
  const hasFocus = useRef(false);
  const isClicked = useRef(false);
  const placeStop = () => {
    const buttons = buttonsIn(box.current);
    const stop =
      (hasFocus.current ? undefined : buttons.find(isChosenTab)) ??
      buttons.find((button) => button === lastFocused.current) ??
      buttons[0];
    for (const button of buttons) {
      const tabIndex = button === stop ? 0 : -1;
      // Said again to a thousand buttons, it would cost as much as the first time.
      if (button.tabIndex !== tabIndex) button.tabIndex = tabIndex;
    }
  };
  const follow = useEffectEvent(() => {
    placeStop();
    // A button that is taken off the page while it has the focus is never left.
    if (!hasFocus.current || lastFocused.current?.isConnected) return;
    hasFocus.current = false;
    rowAt(box.current, lastRow.current)?.focus();
  });
  useEffect(() => {
    if (!box.current) return;
    // Buttons come, go and are disabled without their owner being drawn again.
    const observer = new MutationObserver(() => follow());
    observer.observe(box.current, {
      subtree: true,
      childList: true,
      attributeFilter: ['disabled', 'aria-selected'],
    });
    follow();
    return () => observer.disconnect();
  }, [box]);
  return {
    onFocus({ target, currentTarget }: FocusEvent) {
      // React tells of a window as well that one of the buttons has opened.
      if (!currentTarget.contains(target)) return;
      hasFocus.current = true;
      lastFocused.current = target;
      isClicked.current = !target.matches(':focus-visible');
      lastRow.current = [...currentTarget.children].findIndex((row) => row.contains(target));
      placeStop();
    },
    onBlur() {
      hasFocus.current = false;
      placeStop();
    },
    onPointerDown() {
      isClicked.current = true;
    },
    // Before a button that would unfold its menu with the same key.
    onKeyDownCapture(event: KeyboardEvent) {
      const buttons = buttonsIn(box.current);
      const from = buttons.findIndex((button) => button === event.target);
      const step = arrowSteps[event.key];
      if (!step || from < 0 || (isClicked.current && movesWidgets(event))) return;
      event.preventDefault();
      buttons[step(buttons.map(placeOf), from)]?.focus();
    },
  };
}

/** Whoever brings a widget to the front with the mouse wants to move it next, not the focus. */
const movesWidgets = ({ key }: KeyboardEvent): boolean =>
  key.startsWith('Arrow') && designStore.getState().selectedIds.length > 0;

/** What has moved up into the place of a deleted row, or else the last one. */
function rowAt(box: HTMLElement | null, index: number): HTMLButtonElement | undefined {
  const row = box?.children[index] ?? box?.lastElementChild;
  return row ? buttonsIn(row)[0] : undefined;
}

/**
 * Where a button stands. The buttons of a row may be of different heights, but their middles lie on
 * one line.
 */
export function placeOf(button: HTMLElement): Point {
  const { x, y, height } = button.getBoundingClientRect();
  return { x, y: y + height / 2 };
}

/** What a button unfolds has stops of its own. */
const buttonsIn = (box: Element | null): readonly HTMLButtonElement[] => [
  ...(box?.querySelectorAll<HTMLButtonElement>('button:enabled:not(.popup *)') ?? []),
];

const isChosenTab = (button: HTMLElement): boolean => button.ariaSelected === 'true';
