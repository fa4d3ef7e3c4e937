import { propsOf } from '../../../model/widgets/props-of.ts';
import type { Point } from '../../../model/widgets/widget-lists.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';
import { SvgLayer } from './svg-layer.tsx';

export function LinePreview({ widget, look }: PreviewProps) {
  const stroke = look.stroke('line');
  const points = linePreviewPoints(widget).map(({ x, y }) => `${x},${y}`);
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

/** A line without two points runs through its box. */
function linePreviewPoints(widget: WidgetNode): readonly Point[] {
  const { linePoints = [], w, h } = widget;
  const props = propsOf(widget, 'lv_line');
  const points = linePoints.length >= 2 ? linePoints : parsePointListPreview(props.points);
  const drawn =
    points.length >= 2
      ? points
      : [
          { x: 0, y: 0 },
          { x: w, y: h },
        ];
  return props.y_invert ? drawn.map(({ x, y }) => ({ x, y: h - y })) : drawn;
}

/** Reads "x,y" pairs between semicolons and skips what is none. */
function parsePointListPreview(text: string): readonly Point[] {
  return text
    .split(';')
    .map((pair) => pair.split(',').map((part) => (part.trim() === '' ? NaN : Number(part))))
    .filter((pair): pair is [number, number] => pair.length === 2 && pair.every(Number.isFinite))
    .map(([x, y]) => ({ x, y }));
}
