import type { Line } from '../../../model/geometry/scale-layout.ts';
import type { SvgStroke } from '../styles/svg-stroke.ts';

interface PixelLineProps extends Line {
  readonly stroke: SvgStroke;
}

/** LVGL's lines run through the middle of pixels, SVG's between them. */
export function PixelLine({ x1, y1, x2, y2, stroke }: PixelLineProps) {
  const shift = (stroke.strokeWidth % 2) / 2;
  const dx = y1 === y2 ? 0 : shift;
  const dy = x1 === x2 ? 0 : shift;
  return <line x1={x1 + dx} y1={y1 + dy} x2={x2 + dx} y2={y2 + dy} {...stroke} />;
}
