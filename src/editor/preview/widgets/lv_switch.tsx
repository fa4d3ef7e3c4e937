/*
 * Draws the track of a switch and then the knob over it, at the end that the checked state asks
 * for.
 */
import { insetBox, outsetBox } from '../../../model/geometry/insets.ts';
import { checkedLook } from '../checked-look.ts';
import { contentBox } from '../padded-boxes.ts';
import { PartBox } from '../part-box.tsx';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';

export function SwitchPreview({ widget: { w, h }, look }: PreviewProps) {
  const { isChecked, state } = checkedLook(look);
  const track = look.traits.bordersNarrowSwitches
    ? contentBox(look)
    : insetBox({ x: 0, y: 0, w, h }, look.pads('main', state));
  // Lying, the knob is as long as the switch is high: at 50 by 25 it starts at x 25 when checked.
  // Upright, checked is the top.
  const knob =
    look.traits.hasUprightSwitches && w < h
      ? { x: 0, y: isChecked ? 0 : h - w, w, h: w }
      : { x: isChecked ? w - h : 0, y: 0, w: look.traits.widensSwitchKnobs ? h + 1 : h, h };
  // Padding makes the knob larger, while it makes the track smaller.
  const knobBox = outsetBox(knob, look.pads('knob', state));
  return (
    <PreviewBox look={look}>
      <PartBox look={look} part="indicator" state={state} box={track} />
      <PartBox look={look} part="knob" state={state} box={knobBox} />
    </PreviewBox>
  );
}
