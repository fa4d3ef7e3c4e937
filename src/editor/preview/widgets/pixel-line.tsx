import type { Line } from '../../../model/geometry/scale-layout.ts';
import type { SvgStroke } from '../styles/svg-stroke.ts';

interface PixelLineProps extends Line {
  readonly stroke: SvgStroke;
}

export function PixelLine({ stroke, ...line }: PixelLineProps) {
  return <PixelLines lines={[line]} stroke={stroke} />;
}

interface PixelLinesProps {
  readonly lines: readonly Line[];
  readonly stroke: SvgStroke;
}

/**
 * LVGL's lines run through the middle of pixels, SVG's between them. All are one element: a chart
 * has dozens, and a screen may have dozens of charts.
 */
export function PixelLines({ lines, stroke }: PixelLinesProps) {
  const shift = (stroke.strokeWidth % 2) / 2;
  const d = lines.map(({ x1, y1, x2, y2 }) => {
    const dx = y1 === y2 ? 0 : shift;
    const dy = x1 === x2 ? 0 : shift;
    return `M${x1 + dx} ${y1 + dy}L${x2 + dx} ${y2 + dy}`;
  });
  return <path d={d.join('')} {...stroke} />;
}
