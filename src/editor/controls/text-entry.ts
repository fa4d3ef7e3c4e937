import { flushSync } from 'react-dom';

export function isTextEntryElement(target: EventTarget | null): target is HTMLElement {
  return (
    target instanceof HTMLElement && (target.matches('input, textarea') || target.isContentEditable)
  );
}

/**
 * Hands over what stands in a field that still has the focus. Whoever saves, generates, runs or
 * closes calls it first: the user sees that text as part of the project.
 */
export function commitFocusedField(): void {
  const field = document.activeElement;
  if (!isTextEntryElement(field)) return;
  // A field that closes when it is left is gone after this, and takes no focus again.
  flushSync(() => field.blur());
  field.focus({ preventScroll: true });
}
