import { type RefObject, useLayoutEffect, useState } from 'react';

/** Drawn beyond the edges, so that scrolling meets no empty place. */
const rowsBeyond = 12;

/**
 * The rows of equal height that a scrolled element shows. It is only asked for its place when that
 * changes: while the user types, the answer would cost a layout of the whole text.
 */
export function useRowsInView(
  scroller: RefObject<HTMLElement | null>,
  rowHeight: number,
  count: number,
): readonly number[] {
  const [{ top, height }, setView] = useState({ top: 0, height: 0 });
  useLayoutEffect(() => {
    const element = scroller.current;
    if (!element) return;
    const look = () => setView({ top: element.scrollTop, height: element.clientHeight });
    const observer = new ResizeObserver(look);
    observer.observe(element);
    element.addEventListener('scroll', look, { passive: true });
    return () => {
      observer.disconnect();
      element.removeEventListener('scroll', look);
    };
  }, [scroller]);
  const first = Math.max(0, Math.floor(top / rowHeight) - rowsBeyond);
  const last = Math.min(count, Math.ceil((top + height) / rowHeight) + rowsBeyond);
  return Array.from({ length: Math.max(0, last - first) }, (_, index) => first + index);
}
