import type { CSSProperties, ReactNode } from 'react';
import { wrappedText } from '../text-css.ts';
import '../text-line.css';
import { letterMeasures } from './letter-measures.ts';
import { fitLine, type LetterMeasures, textLines } from './text-lines.ts';
import { useMeasured } from './use-measured.ts';

interface TextBlockProps {
  readonly children: string;
  /** Lines end only where the text says so, whatever the width of the parent. */
  readonly isUnbroken?: boolean;
  /** For texts that are cut. */
  readonly breakLines?: (text: string, room: number, measures: LetterMeasures) => readonly string[];
  /** Stands behind the last letter. */
  readonly cursor?: ReactNode;
}

/** A text whose lines, on the page, end where they do in LVGL, are as wide and begin there. */
export function TextBlock({
  children: text,
  isUnbroken = false,
  breakLines = textLines,
  cursor,
}: TextBlockProps) {
  const { ref, measured: lines } = useMeasured((element) => {
    const measures = letterMeasures(element);
    const { clientWidth: room } = element;
    return breakLines(text, isUnbroken ? Infinity : room, measures).map((line) => {
      const { width, letterSpacing } = fitLine(line, measures);
      const marginLeft = indent(getComputedStyle(element).textAlign, room - width);
      return { text: line, css: { width, marginLeft, letterSpacing } };
    });
  });
  return (
    <div ref={ref} style={isUnbroken ? unbroken : wrappedText}>
      {lines?.map((line, index) => (
        <div key={index} className="text-line" style={{ ...lineCss, ...line.css }}>
          {line.text}
          {index === lines.length - 1 && cursor}
        </div>
      ))}
      {!lines && text}
      {!lines?.length && cursor}
    </div>
  );
}

/** LVGL places lines in whole pixels. */
function indent(textAlign: string, free: number): number {
  if (textAlign === 'center') return Math.trunc(free / 2);
  return textAlign === 'right' ? free : 0;
}

const unbroken: CSSProperties = { whiteSpace: 'pre' };

const lineCss: CSSProperties = { textAlign: 'left' };
