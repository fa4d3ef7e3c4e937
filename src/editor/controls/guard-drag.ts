/**
 * While the pointer drags something, keys don't edit the design, no menu opens, and nothing is
 * zoomed. Escape still reaches what ends the drag.
 */
export function guardDrag(signal: AbortSignal): void {
  const guard = (event: Event) => {
    if (event instanceof KeyboardEvent && event.key === 'Escape') return;
    // Without Ctrl the wheel scrolls, which brings a target into view.
    if (event instanceof WheelEvent && !event.ctrlKey) return;
    // A long touch, which has dragged nothing yet, opens the menu.
    if (event instanceof PointerEvent && event.pointerType === 'touch') return;
    event.preventDefault();
    event.stopImmediatePropagation();
  };
  for (const type of ['keydown', 'contextmenu', 'wheel']) {
    window.addEventListener(type, guard, { signal, capture: true, passive: false });
  }
}
