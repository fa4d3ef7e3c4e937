import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { rangeFields } from './range-fields.ts';
import { toInt16, toInt32 } from './whole-numbers.ts';

/** Degrees a second, which LVGL gives every arc. */
const defaultChangeRate = 720;

export function arcContext(widget: WidgetNode, build: BuildContext) {
  const props = propsOf(widget, 'lv_arc');
  return {
    ...rangeFields(props, (value) => toArcValue(value, build)),
    startAngle: props.start_angle,
    endAngle: props.end_angle,
    rotation: props.rotation,
    mode: build.target.lv(`LV_ARC_MODE_${props.mode}`),
    hasChangeRate: props.change_rate !== defaultChangeRate,
    changeRate: props.change_rate,
  };
}

export function toArcValue(value: unknown, { target }: BuildContext): number {
  return target.traits.hasShortArcValues ? toInt16(value) : toInt32(value);
}
