import { shownLinePoints } from '../../../model/widgets/line-points.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';
import { SvgLayer } from './svg-layer.tsx';

export function LinePreview({ widget, look }: PreviewProps) {
  const stroke = look.stroke('line');
  const isUpsideDown = propsOf(widget, 'lv_line').y_invert;
  const points = shownLinePoints(widget).map(
    ({ x, y }) => `${x},${isUpsideDown ? widget.h - y : y}`,
  );
  return (
    <PreviewBox look={look}>
      <SvgLayer look={look}>
        <polyline
          {...stroke}
          points={points.join(' ')}
          strokeLinejoin={stroke.strokeLinecap === 'round' ? 'round' : 'miter'}
        />
      </SvgLayer>
    </PreviewBox>
  );
}
