import { type RefObject, useLayoutEffect, useRef, useState } from 'react';

/**
 * Asks an element for what only the page knows, and again whenever its size or a font has changed.
 * Nothing before the element is on the page.
 */
export function useMeasured<T>(measure: (element: HTMLElement) => T): {
  readonly ref: RefObject<HTMLDivElement | null>;
  readonly measured: T | undefined;
} {
  const ref = useRef<HTMLDivElement>(null);
  const [measured, setMeasured] = useState<T>();
  useLayoutEffect(() => {
    const element = ref.current;
    if (!element) return undefined;
    const update = () => {
      const next = measure(element);
      setMeasured((known) => (JSON.stringify(known) === JSON.stringify(next) ? known : next));
    };
    update();
    const observer = new ResizeObserver(update);
    observer.observe(element);
    document.fonts.addEventListener('loadingdone', update);
    return () => {
      observer.disconnect();
      document.fonts.removeEventListener('loadingdone', update);
    };
  });
  return { ref, measured };
}
