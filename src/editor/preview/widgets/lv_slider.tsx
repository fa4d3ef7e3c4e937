/*
 * Draws a slider as a bar with one or two knobs. The bar layout turns the values into the
 * indicator's box, and the knobs are placed from that box, so they follow it.
 */
import type { Box } from '../../../model/geometry/box.ts';
import { outsetBox } from '../../../model/geometry/insets.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { PartBox } from '../part-box.tsx';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';
import { BarIndicator } from './bar-indicator.tsx';
import { type BarLayout, isSymmetrical, layoutBar } from './bar-layout.ts';

export function SliderPreview({ widget, look }: PreviewProps) {
  const { left_value: start, ...props } = propsOf(widget, 'lv_slider');
  const values = { ...props, start };
  const layout = layoutBar(widget, look.pads(), values, look.traits);
  const isRange = values.mode === 'RANGE';
  // A symmetrical indicator grows from the middle, so below zero its moving end is the low one:
  // -30 puts the knob at the low end, 30 at the high end.
  const isBelowMiddle = isSymmetrical(values) && values.value < 0;
  const ends = isRange ? (['high', 'low'] as const) : ([isBelowMiddle ? 'low' : 'high'] as const);
  return (
    <PreviewBox look={look}>
      <BarIndicator look={look} layout={layout} />
      {ends.map((end) => (
        <PartBox
          key={end}
          look={look}
          part="knob"
          box={outsetBox(knobAt(end, widget, layout), look.pads('knob'))}
        />
      ))}
    </PreviewBox>
  );
}

/** A knob is as wide as the slider is thick, and stands over the end of the indicator. */
function knobAt(
  end: 'low' | 'high',
  { w, h }: WidgetNode,
  { isHorizontal, indicator }: BarLayout,
): Box {
  if (isHorizontal) {
    // The high end is the indicator's last pixel. With x 10, width 50 and a slider 20 thick, that
    // is 59, and the knob starts at 49.
    const x = end === 'low' ? indicator.x : indicator.x + indicator.w - 1;
    return { x: x - Math.trunc(h / 2), y: 0, w: h, h };
  }
  // Upright sliders have their low end at the bottom, where y is greatest.
  const y = end === 'low' ? indicator.y + indicator.h - 1 : indicator.y;
  return { x: 0, y: y - Math.trunc(w / 2), w, h: w };
}
