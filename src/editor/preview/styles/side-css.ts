import type { CSSProperties } from 'react';
import { isBorderSide } from '../../../model/styles/border-sides.ts';

// Each side has its own properties here. React loses track of them when a shorthand such as
// `border` or `padding` changes beside them.

export const noPadding: CSSProperties = {
  paddingTop: 0,
  paddingRight: 0,
  paddingBottom: 0,
  paddingLeft: 0,
};

const sides = ['Top', 'Right', 'Bottom', 'Left'] as const;

/** A border on the sides that LVGL's `border_side` names, none on the others. */
export function borderCss(
  side: unknown,
  { width, color, style = 'solid' }: { width?: string; color?: string; style?: string },
): CSSProperties {
  const entries = sides.flatMap((name) =>
    isBorderSide(side, name.toUpperCase())
      ? [
          [`border${name}Width`, width],
          [`border${name}Color`, color],
          [`border${name}Style`, style],
        ]
      : [[`border${name}Width`, '0px']],
  );
  return Object.fromEntries(entries);
}
