import type { CSSProperties } from 'react';
import type { DrawingTraits } from '../drawing-traits.ts';
import { colorWithOpa } from '../styles/css-colors.ts';

/** A text's colour, and that of the lines under it, which only fade once. */
export function seeThroughText(
  color: unknown,
  opa = 255,
  { fadesLettersTwice }: DrawingTraits,
): CSSProperties {
  const letterOpa = fadesLettersTwice ? (opa * opa) / 255 : opa;
  return {
    color: colorWithOpa(color, letterOpa),
    textDecorationColor: colorWithOpa(color, opa),
  };
}
