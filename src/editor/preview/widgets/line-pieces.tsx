import type { Point } from '../../../model/geometry/box.ts';
import type { SvgStroke } from '../styles/svg-stroke.ts';

interface LinePiecesProps {
  readonly points: readonly Point[];
  readonly stroke: SvgStroke;
}

/** As LVGL draws a line: where its pieces meet they have corners, and a see-through one is darker. */
export function LinePieces({ points, stroke }: LinePiecesProps) {
  return points.slice(1).map((to, index) => {
    const from = points[index] ?? to;
    return <line key={index} x1={from.x} y1={from.y} x2={to.x} y2={to.y} {...stroke} />;
  });
}
