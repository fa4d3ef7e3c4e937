import type { Box } from './box.ts';

export interface Insets {
  readonly left: number;
  readonly right: number;
  readonly top: number;
  readonly bottom: number;
}

/** What padding leaves of a box for its content. */
export function insetBox({ x, y, w, h }: Box, { left, right, top, bottom }: Insets): Box {
  return {
    x: x + left,
    y: y + top,
    w: Math.max(0, w - left - right),
    h: Math.max(0, h - top - bottom),
  };
}

/** Knobs have their padding outside: it makes them larger. */
export function outsetBox({ x, y, w, h }: Box, { left, right, top, bottom }: Insets): Box {
  return {
    x: x - left,
    y: y - top,
    w: Math.max(1, w + left + right),
    h: Math.max(1, h + top + bottom),
  };
}
