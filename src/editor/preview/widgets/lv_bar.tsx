/*
 * Draws a bar by handing its values, paddings and LVGL traits to `layoutBar`, whose result
 * `BarIndicator` paints; `start_value` goes in under the name `start`, which the layout expects.
 */
import { propsOf } from '../../../model/widgets/props-of.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';
import { BarIndicator } from './bar-indicator.tsx';
import { layoutBar } from './bar-layout.ts';

export function BarPreview({ widget, look }: PreviewProps) {
  const { start_value: start, ...props } = propsOf(widget, 'lv_bar');
  const layout = layoutBar(widget, look.pads(), { ...props, start }, look.traits);
  return (
    <PreviewBox look={look}>
      <BarIndicator look={look} layout={layout} />
    </PreviewBox>
  );
}
