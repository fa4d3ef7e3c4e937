import type { LineMeasures } from '../../../model/texts/text-lines.ts';

/** The letters of one font, in LVGL and on the page. */
export interface LetterMeasures extends LineMeasures {
  /** The alignment of the text that the lines stand in. */
  readonly textAlign?: string;
  /** As the page draws the text. */
  readonly naturalWidth: (text: string) => number;
}

/** Where a line begins that leaves some room free. LVGL places it in whole pixels. */
export function lineIndent(textAlign: string | undefined, free: number): number {
  if (textAlign === 'center') return Math.trunc(free / 2);
  return textAlign === 'right' ? free : 0;
}

export interface FittedLine {
  /** In whole pixels. */
  readonly width: number;
  /** What gives the line that width on the page. */
  readonly letterSpacing: number;
}

/** How a line has to be spaced to be as wide as it is in LVGL. */
export function fitLine(line: string, measures: LetterMeasures): FittedLine {
  const { letterSpace, widthOf, naturalWidth } = measures;
  const letters = [...line].filter((letter) => letter !== '\n');
  const widths = letters.map((letter, index) => widthOf(letter, letters[index + 1] ?? ''));
  const width = widths.reduce((sum, some) => sum + some, 0);
  const excess = naturalWidth(letters.join('')) - width;
  // Neither LVGL nor the page puts a space behind a mark that stands above or below its letter.
  const spaced = widths.filter((some) => some > 0).length;
  return {
    width: width + letterSpace * Math.max(0, spaced - 1),
    letterSpacing: letterSpace - excess / Math.max(1, spaced),
  };
}
