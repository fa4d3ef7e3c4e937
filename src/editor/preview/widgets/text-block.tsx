import type { CSSProperties } from 'react';
import { wrappedText } from '../text-css.ts';
import { letterMeasures } from './letter-measures.ts';
import { fitLine, textLines } from './text-lines.ts';
import { useMeasured } from './use-measured.ts';

interface TextBlockProps {
  readonly children: string;
  /** Lines end only where the text says so, whatever the width of the parent. */
  readonly isUnbroken?: boolean;
}

/** A text whose lines, on the page, end where they do in LVGL and are as wide. */
export function TextBlock({ children: text, isUnbroken = false }: TextBlockProps) {
  const { ref, measured: lines } = useMeasured((element) => {
    const measures = letterMeasures(element);
    const room = isUnbroken ? Infinity : element.clientWidth;
    return textLines(text, room, measures).map((line) => ({
      text: line,
      letterSpacing: fitLine(line, measures).letterSpacing,
    }));
  });
  return (
    <div ref={ref} style={isUnbroken ? unbroken : wrappedText}>
      {lines?.map((line, index) => (
        <div key={index} style={{ ...unbroken, letterSpacing: line.letterSpacing }}>
          {line.text}
        </div>
      )) ?? text}
    </div>
  );
}

const unbroken: CSSProperties = { whiteSpace: 'pre' };
