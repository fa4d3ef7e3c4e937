import type { SvgStroke } from '../styles/svg-stroke.ts';
import { arcSvgPath } from './arc-svg-path.ts';

interface RingPieceProps {
  readonly cx: number;
  readonly cy: number;
  /** The radius of the outer edge. */
  readonly radius: number;
  /** In degrees, clockwise from the right. */
  readonly start: number;
  readonly end: number;
  readonly stroke: SvgStroke;
}

/** An arc as LVGL draws it: its width lies inside the radius. */
export function RingPiece({ cx, cy, radius, start, end, stroke }: RingPieceProps) {
  const width = Math.min(stroke.strokeWidth, radius);
  // Even an arc without length would have round ends.
  if (start === end || width <= 0) return null;
  return (
    <path d={arcSvgPath(cx, cy, radius - width / 2, start, end)} {...stroke} strokeWidth={width} />
  );
}
