/*
 * Draws a line widget as SVG pieces through its points, cut off one stroke width outside the box.
 */
import { shownLinePoints } from '../../../model/widgets/line-points.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';
import { LinePieces } from './line-pieces.tsx';
import { SvgLayer } from './svg-layer.tsx';

export function LinePreview({ widget, look }: PreviewProps) {
  const stroke = look.stroke('line');
  const isUpsideDown = propsOf(widget, 'lv_line').y_invert;
  // An inverted line counts y from the bottom: in a widget 50 high, a y of 10 is drawn at 40.
  const points = shownLinePoints(widget).map(({ x, y }) => ({
    x,
    y: isUpsideDown ? widget.h - y : y,
  }));
  return (
    // LVGL leaves room for the corners of a thick line, whatever lies beyond them.
    <PreviewBox look={look} style={{ overflow: 'clip', overflowClipMargin: stroke.strokeWidth }}>
      <SvgLayer look={look}>
        <LinePieces points={points} stroke={stroke} />
      </SvgLayer>
    </PreviewBox>
  );
}
