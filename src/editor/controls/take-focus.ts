/** Moves the focus into a frame that has just opened. The answer, for its end, gives it back. */
export function takeFocus(
  frame: Element | null | undefined,
  to: HTMLElement | null | undefined,
): () => void {
  const focusedBefore = document.activeElement;
  to?.focus();
  return () => {
    const isInside = frame?.contains(document.activeElement);
    if (isInside && focusedBefore instanceof HTMLElement) focusedBefore.focus();
  };
}
