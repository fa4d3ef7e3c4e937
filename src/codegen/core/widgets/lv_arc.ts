/*
 * Gathers what the template for an arc needs, with each number brought into the range that LVGL
 * takes for it.
 */
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { rangeFields } from './range-fields.ts';
import { sizeWithRoomInside } from './room-inside.ts';
import { toDirection, toInt16, toInt32, toSize } from './whole-numbers.ts';

/** Degrees a second, which LVGL gives every arc. */
const defaultChangeRate = 720;

export function arcContext(widget: WidgetNode, build: BuildContext) {
  const props = propsOf(widget, 'lv_arc');
  // `rangeFields` gets the converter as a callback, so it needs no knowledge of the build. A
  // change rate of 720 is flagged as no change, since LVGL sets it anyway.
  return {
    ...sizeWithRoomInside(widget, 2, build),
    ...rangeFields(props, (value) => toArcValue(value, build)),
    startAngle: toAngle(props.start_angle),
    endAngle: toAngle(props.end_angle),
    rotation: toDirection(props.rotation),
    mode: build.target.lv(`LV_ARC_MODE_${props.mode}`),
    hasChangeRate: props.change_rate !== defaultChangeRate,
    changeRate: toSize(props.change_rate),
  };
}

/** A full circle ends at 360 degrees. */
const toAngle = (value: number) => (value === 360 ? value : toDirection(value));

/**
 * The width of arc values depends on the target, so code that writes one should convert it here.
 */
export function toArcValue(value: unknown, { target }: BuildContext): number {
  return target.traits.hasShortArcValues ? toInt16(value) : toInt32(value);
}
