import type { CSSProperties } from 'react';
import type { LineMetrics } from './fonts/line-metrics.ts';

/** Breaks a word that is too long, and keeps the line breaks of the text. */
export const wrappedText: CSSProperties = { whiteSpace: 'pre-wrap', overflowWrap: 'anywhere' };

/** For a text that stands as a whole at one side of its box, or in the middle. */
export function justifyText(align: unknown): CSSProperties['justifyContent'] {
  if (align === 'LEFT') return 'flex-start';
  return align === 'RIGHT' ? 'flex-end' : 'center';
}

/** Also for the lines of texts, which are placed by their font. */
export function lineHeightCss({ lineHeight, baseLine }: LineMetrics): CSSProperties {
  return {
    lineHeight: `${lineHeight}px`,
    '--line-height': `${lineHeight}px`,
    '--base-line': `${baseLine}px`,
  } as CSSProperties;
}
