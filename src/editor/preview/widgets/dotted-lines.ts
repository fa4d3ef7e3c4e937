import { textLines } from '../../../model/texts/text-lines.ts';
import { type LetterMeasures, lineIndent } from './fit-line.ts';

interface TextRoom {
  readonly height: number;
  readonly lineHeight: number;
  readonly lineSpace: number;
}

const dots = '...';

/** Breaks a text as LVGL does, and ends it with dots where the last line has no more room. */
export function dottedLines({ height, lineHeight, lineSpace }: TextRoom) {
  return (text: string, room: number, measures: LetterMeasures): readonly string[] => {
    const lines = textLines(text, room, measures);
    const pitch = lineHeight + lineSpace;
    const isWhole = lines.length < 2 || lines.length * pitch - lineSpace <= height;
    if (isWhole || text.length <= dots.length) return lines;
    const last = Math.max(0, Math.floor((height + lineSpace) / pitch) - 1);
    return [...lines.slice(0, last), `${cutLine(lines[last] ?? '', room, measures)}${dots}`];
  };
}

/** Up to the first letter that the dots leave no room for where the whole line would stand. */
function cutLine(
  line: string,
  room: number,
  { widthOf, letterSpace, textAlign }: LetterMeasures,
): string {
  const letters = [...line];
  const widths = letters.map((letter, index) => widthOf(letter, letters[index + 1] ?? ''));
  const width = widths.reduce((sum, some) => sum + some + letterSpace, -letterSpace);
  const end = room - dots.length * (widthOf('.', '.') + letterSpace);
  let x = lineIndent(textAlign, room - width);
  const cut = widths.findIndex((some) => {
    if (x + some > end) return true;
    x += some + letterSpace;
    return false;
  });
  // The last letter is mostly the blank that the line was broken at.
  return letters.slice(0, cut < 0 ? -1 : cut).join('');
}
