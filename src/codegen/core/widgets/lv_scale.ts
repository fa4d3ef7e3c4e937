import { clampValue } from '../../../base/clamp-value.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { toCHexColor } from '../c/c-text.ts';
import { rangeFields } from './range-fields.ts';
import { toDirection, toInt32, toSize } from './whole-numbers.ts';

export function scaleContext(widget: WidgetNode) {
  const props = propsOf(widget, 'lv_scale');
  const isRound = props.mode.startsWith('ROUND_');
  return {
    ...rangeFields({ ...props, value: 0 }),
    mode: `LV_SCALE_MODE_${props.mode}`,
    isRound,
    // LVGL divides by the number of gaps between the ticks, and goes through all for each.
    totalTickCount: clampValue(toSize(props.total_tick_count), 2, 1000),
    majorTickEvery: toSize(props.major_tick_every),
    labelShow: props.label_show,
    angleRange: Math.min(360, toSize(props.angle_range)),
    rotation: toDirection(props.rotation),
    hasNeedle: isRound && props.needle_enable,
    needleColor: toCHexColor(props.needle_color),
    needleLength: toInt32(props.needle_length),
    needleValue: toInt32(props.needle_value),
  };
}
