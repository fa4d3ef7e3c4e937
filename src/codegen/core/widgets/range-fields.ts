import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { toInt32 } from './whole-numbers.ts';
import { propNumber } from './widget-props.ts';

/** The range of a slider, a bar or an arc, and where it stands in it. */
export function rangeFields(widget: WidgetNode) {
  const min = toInt32(propNumber(widget, 'min'));
  const max = toInt32(propNumber(widget, 'max'), 100);
  return {
    min,
    // LVGL divides by the difference.
    max: max === min ? min + 1 : max,
    value: toInt32(propNumber(widget, 'value'), min),
  };
}
