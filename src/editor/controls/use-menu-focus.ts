import { useLayoutEffect, useRef } from 'react';
import type { Command } from './command.ts';

/**
 * For the content of a menu: the chosen command runs once the focus is back where it was before the
 * menu. So the user goes on from there, also after a dialog that the command opens.
 */
export function useMenuFocus(isOpen: boolean) {
  const focusedBefore = useRef<Element>(null);
  const chosen = useRef<Command>(undefined);
  const end = () => {
    const isLost = document.activeElement === document.body;
    if (isLost && focusedBefore.current instanceof HTMLElement) focusedBefore.current.focus();
    chosen.current?.run();
    chosen.current = undefined;
  };
  useLayoutEffect(() => {
    if (!isOpen) return;
    focusedBefore.current = document.activeElement;
    // Once the menu is off the page, yet before the next key: it may be the first one of a new name.
    return () => queueMicrotask(end);
  }, [isOpen]);

  const choose = (command: Command) => {
    chosen.current = command;
  };
  const content = {
    onPointerDownOutside() {
      // The user goes on where the pointer is.
      focusedBefore.current = null;
    },
    // Radix tells of the end only after keys that have been pressed meanwhile.
    onCloseAutoFocus: (event: Event) => event.preventDefault(),
  };
  return { choose, content };
}
