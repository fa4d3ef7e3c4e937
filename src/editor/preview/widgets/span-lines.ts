/*
 * Breaks several spans into common lines. Each span remembers how far it has been placed; a line
 * takes pieces from the spans in turn until its room is used up, and the next line goes on from
 * there.
 */
import {
  canEndBetween,
  type LineMeasures,
  type LineRules,
  nextLine,
} from '../../../model/texts/text-lines.ts';

export interface MeasuredSpan {
  readonly text: string;
  readonly measures: LineMeasures;
}

/** A piece of one span. */
export interface SpanPiece {
  /** Which span. */
  readonly index: number;
  readonly text: string;
}

/** Breaks the common text of several spans as LVGL does. */
export function spanLines(
  spans: readonly MeasuredSpan[],
  width: number,
): readonly (readonly SpanPiece[])[] {
  // Spreading the text keeps surrogate pairs whole. `start` is the first letter not yet placed,
  // and an empty span never gets a piece.
  const rest = spans.map((span, index) => ({ ...span, index, letters: [...span.text], start: 0 }));
  const lines: SpanPiece[][] = [];
  const hasMore = () => rest.some(({ letters, start }) => start < letters.length);
  while (hasMore()) {
    const line: SpanPiece[] = [];
    let room = width;
    for (const span of rest) {
      const { index, letters, start, measures } = span;
      if (start === letters.length) continue;
      const piece = nextLine(letters, start, room, measures);
      const isFull = piece.end < letters.length || piece.width >= room;
      // The first piece of a line is taken even if it is too wide; otherwise the outer loop would
      // never end.
      if (isFull && line.length > 0 && !canBreak(letters, piece, room, measures.rules)) break;
      line.push({ index, text: letters.slice(start, piece.end).join('') });
      span.start = piece.end;
      room -= piece.width + measures.letterSpace;
      if (isFull || room <= 0) break;
    }
    lines.push(line);
  }
  return lines;
}

/** Behind another span a word is never broken: it goes to the next line. */
function canBreak(
  letters: readonly string[],
  { end, width }: { readonly end: number; readonly width: number },
  room: number,
  rules: LineRules,
): boolean {
  if (width > room) return false;
  // The slice holds the letters on both sides of the break.
  return end === letters.length || canEndBetween(letters.slice(end - 1, end + 1).join(''), rules);
}
