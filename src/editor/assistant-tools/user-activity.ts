import { isEnter, isEscape } from '../controls/pressed-key.ts';
import { commitFocusedField, isTextEntryElement } from '../controls/text-entry.ts';
import type { BusyReason } from './busy-reasons.ts';

export interface UserActivity {
  /** None while a client can edit without getting in the user's way. */
  busyReason(): BusyReason | undefined;
  /** Of the dialog that keeps clients from editing, if there is one. */
  dialogTitle(): string | undefined;
  /** The next key goes into a field, which may be there only for what is selected. */
  isInField(): boolean;
  /** Hands over a half-typed text whose field is about to go. */
  finishTyping(): void;
  stop(): void;
}

/**
 * Long enough to think about the next word. A client that is told to retry must find the end of it
 * when it does so at once.
 */
const typingPauseMs = 8000;

/** Watches what the user is in the middle of. */
export function watchUser(): UserActivity {
  let isPressed = false;
  let typed: { readonly field: Element; readonly at: number } | undefined;
  /** Where an input method has letters that are no text yet. */
  let composing: EventTarget | null = null;

  const listening = new AbortController();
  const listen = (type: keyof WindowEventMap, listener: (event: Event) => void) =>
    // Controls keep presses to themselves.
    addEventListener(type, listener, { capture: true, signal: listening.signal });
  listen('pointerdown', () => (isPressed = true));
  const release = () => (isPressed = false);
  listen('pointerup', release);
  listen('pointercancel', release);
  // A press takes the focus from what had it, which tells so here as well.
  listen('blur', ({ target }) => target === window && release());
  listen('input', ({ target }) => {
    const isText = target instanceof Element && target.matches(textEntry);
    if (isText) typed = { field: target, at: performance.now() };
  });
  // In a text area, Enter goes on to type a new line.
  listen('keydown', (press) => {
    if (isEnter(press as KeyboardEvent) || isEscape(press as KeyboardEvent)) typed = undefined;
  });
  listen('compositionstart', ({ target }) => (composing = target));
  listen('compositionend', () => (composing = null));

  const isTyping = () => {
    const field = document.activeElement;
    // Who has turned to the AI client types there, whatever field of the page was used last.
    if (!field || !document.hasFocus()) return false;
    const isRecent = typed?.field === field && performance.now() - typed.at < typingPauseMs;
    return isRecent || composing === field;
  };
  return {
    busyReason() {
      if (isPressed) return 'dragging';
      return isTyping() ? 'typing' : visibleReason();
    },
    dialogTitle,
    isInField: () => isTextEntryElement(document.activeElement),
    finishTyping() {
      // A name field closes when it is left, and the next letters would go to the page.
      if (typed?.field === document.activeElement) commitFocusedField();
    },
    stop: () => listening.abort(),
  };
}

function visibleReason(): BusyReason | undefined {
  if (document.querySelector(dialogs)) return 'dialog';
  return document.querySelector(menus) ? 'menu' : undefined;
}

function dialogTitle(): string | undefined {
  // A cover over the page only says what goes on.
  const dialog = [...document.querySelectorAll(dialogs)].findLast(
    (each) => each.role && !each.matches('.page-cover'),
  );
  const label = document.getElementById(dialog?.getAttribute('aria-labelledby') ?? '');
  return label?.textContent?.trim() || dialog?.ariaLabel || undefined;
}

const notTyped = ['checkbox', 'radio', 'range', 'button', 'submit', 'color', 'file'];
const textEntry = `input${notTyped.map((type) => `:not([type="${type}"])`).join('')}, textarea, select, [contenteditable]:not([contenteditable="false"])`;

/** Around every menu, list of choices and popover, for as long as it is open. */
const menus = '[data-radix-popper-content-wrapper]';
/**
 * Panels that were taken out of their places stay open all day, and the assistant's settings while
 * the user watches what it does. Beside some windows the user goes on working, so a client can too.
 */
const dialogs =
  '.dialog-backdrop, [role="alertdialog"], [role="dialog"]:not(.panel, .popover, .mcp-window, .beside-work)';
