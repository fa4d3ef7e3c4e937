import type { CSSProperties } from 'react';
import type { DrawingTraits } from '../drawing-traits.ts';

/** What letters lose a second time in an LVGL that fades them twice. */
export function letterOpacity(
  { fadesLettersTwice }: DrawingTraits,
  own: number,
): CSSProperties | undefined {
  if (own === 1 || !fadesLettersTwice) return undefined;
  return { '--letter-opacity': `calc(var(--outer-opacity, 1) * ${own})` } as CSSProperties;
}
