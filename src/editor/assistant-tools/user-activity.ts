import type { BusyReason } from './busy-reasons.ts';

export interface UserActivity {
  /** None while a client can edit without getting in the user's way. */
  busyReason(): BusyReason | undefined;
  stop(): void;
}

/** Watches what the user is in the middle of. */
export function watchUser(): UserActivity {
  let isPressed = false;
  const press = () => (isPressed = true);
  const release = () => (isPressed = false);
  const listening = new AbortController();
  // Controls keep presses to themselves.
  const options = { capture: true, signal: listening.signal };
  addEventListener('pointerdown', press, options);
  for (const type of ['pointerup', 'pointercancel', 'blur'])
    addEventListener(type, release, options);
  return {
    busyReason: () => (isPressed ? 'dragging' : visibleReason()),
    stop: () => listening.abort(),
  };
}

function visibleReason(): BusyReason | undefined {
  // Who has turned to the AI client types there, whatever field of the page was used last.
  if (document.hasFocus() && document.activeElement?.matches(textEntry)) return 'typing';
  if (document.querySelector(dialogs)) return 'dialog';
  return document.querySelector(menus) ? 'menu' : undefined;
}

const notTyped = ['checkbox', 'radio', 'range', 'button', 'submit', 'color', 'file'];
const textEntry = `input${notTyped.map((type) => `:not([type="${type}"])`).join('')}, textarea, select, [contenteditable]:not([contenteditable="false"])`;

/** Around every menu, list of choices and popover, for as long as it is open. */
const menus = '[data-radix-popper-content-wrapper]';
/**
 * Panels that were taken out of their places stay open all day, and the assistant's settings while
 * the user watches what it does.
 */
const dialogs =
  '.dialog-backdrop, [role="alertdialog"], [role="dialog"]:not(.panel, .popover, .mcp-window)';
