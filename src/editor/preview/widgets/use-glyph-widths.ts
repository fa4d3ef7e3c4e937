import { type RefObject, useLayoutEffect, useRef, useState } from 'react';
import { shallow } from 'zustand/shallow';

/**
 * Measures characters in an SVG text that holds each of them once. Measures again when a font has
 * arrived.
 */
export function useGlyphWidths(
  chars: string,
  font: string,
): {
  readonly ref: RefObject<SVGTextElement | null>;
  readonly widths: ReadonlyMap<string, number>;
} {
  const ref = useRef<SVGTextElement>(null);
  const [widths, setWidths] = useState<ReadonlyMap<string, number>>(new Map());
  useLayoutEffect(() => {
    const measure = () => {
      if (!ref.current) return;
      const measured = glyphWidths(ref.current, chars);
      setWidths((known) => (shallow(known, measured) ? known : measured));
    };
    measure();
    document.fonts.addEventListener('loadingdone', measure);
    return () => document.fonts.removeEventListener('loadingdone', measure);
  }, [chars, font]);
  return { ref, widths };
}

function glyphWidths(text: SVGTextElement, chars: string): ReadonlyMap<string, number> {
  const widths = new Map<string, number>();
  let index = 0;
  for (const char of chars) {
    widths.set(char, Math.round(text.getSubStringLength(index, char.length)));
    index += char.length;
  }
  return widths;
}
