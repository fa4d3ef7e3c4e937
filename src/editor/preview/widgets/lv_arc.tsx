/*
 * Draws an arc as two ring pieces, track and indicator, with a knob on top. `layoutArc` turns the
 * properties into angles, while the radii come from the paddings here: both rings share one
 * centre, and the indicator shrinks by its own padding. The knob's box is computed from the stroke
 * of the indicator, then grows by the knob's padding.
 */
import type { Box } from '../../../model/geometry/box.ts';
import { outsetBox } from '../../../model/geometry/insets.ts';
import { polarPoint } from '../../../model/geometry/polar-point.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { PartBox } from '../part-box.tsx';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';
import { layoutArc } from './arc-layout.ts';
import { RingPiece } from './ring-piece.tsx';
import { SvgLayer } from './svg-layer.tsx';

export function ArcPreview({ widget, look }: PreviewProps) {
  const { w, h } = widget;
  const { left, right, top, bottom } = look.pads();
  const radius = Math.trunc(Math.min(w - left - right, h - top - bottom) / 2);
  const [cx, cy] = [left + radius, top + radius];
  const props = propsOf(widget, 'lv_arc');
  const { track, indicator, knob } = layoutArc({
    ...props,
    startAngle: props.start_angle,
    endAngle: props.end_angle,
  });
  const stroke = look.stroke('arc', 'indicator');
  // The largest of the four paddings counts, since a ring has one radius.
  const indicatorRadius = radius - Math.max(...Object.values(look.pads('indicator')));
  // Depending on the LVGL behaviour, the knob follows the track or the indicator's smaller radius.
  const knobRadius = look.traits.keepsArcKnobsOnTrack ? radius : indicatorRadius;

  return (
    <PreviewBox look={look}>
      <SvgLayer look={look}>
        <RingPiece cx={cx} cy={cy} radius={radius} {...track} stroke={look.stroke('arc')} />
        <RingPiece cx={cx} cy={cy} radius={indicatorRadius} {...indicator} stroke={stroke} />
      </SvgLayer>
      <PartBox
        look={look}
        part="knob"
        box={outsetBox(knobBox(cx, cy, knobRadius, stroke.strokeWidth, knob), look.pads('knob'))}
      />
    </PreviewBox>
  );
}

/** Without padding a knob is as wide as the indicator. */
function knobBox(cx: number, cy: number, radius: number, width: number, degrees: number): Box {
  // The side is odd, so that the knob has a middle pixel: a width of 10 gives 5 + 1 + 5 = 11.
  const half = Math.trunc(width / 2);
  const { x, y } = polarPoint(0, 0, trigoMax, degrees);
  // Rounding down matters here. With a radius of 50 and a half of 5, a full share gives 44 and not
  // 45, but the opposite one gives -45.
  const offset = (share: number) => Math.floor(((radius - half) * Math.round(share)) / 2 ** 15);
  const side = 2 * half + 1;
  return { x: cx + offset(x) - half, y: cy + offset(y) - half, w: side, h: side };
}

/** What a whole is in LVGL's table of sines: a little less than it divides by. */
const trigoMax = 2 ** 15 - 1;
