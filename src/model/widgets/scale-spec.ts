import type { ScaleSpec } from '../geometry/scale-layout.ts';
import { propsOf } from './props-of.ts';
import type { WidgetNode } from './widget-node.ts';

/** What decides where an lv_scale draws its ticks and numbers, besides its styles. */
export function scaleSpecOf(widget: WidgetNode): ScaleSpec {
  const props = propsOf(widget, 'lv_scale');
  return {
    mode: props.mode,
    width: widget.w,
    height: widget.h,
    totalTickCount: props.total_tick_count,
    majorTickEvery: props.major_tick_every,
    min: props.min,
    max: props.max,
    angleRange: props.angle_range,
    rotation: props.rotation,
    labelShow: props.label_show,
    needleEnable: props.needle_enable,
    needleValue: props.needle_value,
    needleLength: props.needle_length,
  };
}
