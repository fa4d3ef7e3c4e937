import type { CSSProperties } from 'react';
import type { PartFont } from './fonts/part-fonts.ts';

/** Breaks a word that is too long, and keeps the line breaks of the text. */
export const wrappedText: CSSProperties = { whiteSpace: 'pre-wrap', overflowWrap: 'anywhere' };

/** For a text that stands as a whole at one side of its box, or in the middle. */
export function justifyText(align: unknown): CSSProperties['justifyContent'] {
  if (align === 'LEFT') return 'flex-start';
  return align === 'RIGHT' ? 'flex-end' : 'center';
}

/** The height of a line, by which texts are placed and measured. */
export function lineHeightCss({
  lineHeight,
  baseLine,
  isVector,
}: Omit<PartFont, 'size' | 'face'>): CSSProperties {
  return {
    lineHeight: `${lineHeight}px`,
    '--line-height': `${lineHeight}px`,
    '--base-line': `${baseLine}px`,
    // The product's font files have no kerning.
    '--kerning': isVector ? 'none' : 'normal',
  } as CSSProperties;
}
