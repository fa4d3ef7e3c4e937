import type { CSSProperties } from 'react';

/** Breaks a word that is too long, and keeps the line breaks of the text. */
export const wrappedText: CSSProperties = { whiteSpace: 'pre-wrap', overflowWrap: 'anywhere' };

/** A text by LVGL's long mode. Scrolling texts stand still. */
export function longModeCss(mode: string): CSSProperties {
  if (mode === 'WRAP') return wrappedText;
  return {
    whiteSpace: 'nowrap',
    overflow: 'hidden',
    textOverflow: mode === 'DOT' ? 'ellipsis' : 'clip',
  };
}

/** For a text that stands as a whole at one side of its box, or in the middle. */
export function justifyText(align: unknown): CSSProperties['justifyContent'] {
  if (align === 'LEFT') return 'flex-start';
  return align === 'RIGHT' ? 'flex-end' : 'center';
}
