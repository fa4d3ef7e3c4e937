import { useLayoutEffect, useRef } from 'react';
import type { Command } from './command.ts';

/**
 * For the content of a menu: the chosen command runs once the focus is back where it was before the
 * menu. So the user goes on from there, also after a dialog that the command opens.
 */
export function useMenuFocus(isOpen: boolean) {
  const focusedBefore = useRef<Element>(null);
  const chosen = useRef<Command>(undefined);
  useLayoutEffect(() => {
    if (isOpen) focusedBefore.current = document.activeElement;
  }, [isOpen]);

  const choose = (command: Command) => {
    chosen.current = command;
  };
  const content = {
    onPointerDownOutside() {
      // The user goes on where the pointer is.
      focusedBefore.current = null;
    },
    onCloseAutoFocus(event: Event) {
      event.preventDefault();
      const isLost = document.activeElement === document.body;
      if (isLost && focusedBefore.current instanceof HTMLElement) focusedBefore.current.focus();
      chosen.current?.run();
      chosen.current = undefined;
    },
  };
  return { choose, content };
}
