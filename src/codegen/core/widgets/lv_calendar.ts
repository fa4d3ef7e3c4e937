import { clampValue } from '../../../base/clamp-value.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { toSize } from './whole-numbers.ts';

export function calendarContext(widget: WidgetNode) {
  const { year, month, day } = propsOf(widget, 'lv_calendar');
  // LVGL looks its name up in a table of twelve, without asking whether it is there.
  return {
    year: toSize(year),
    month: clampValue(Math.round(month), 1, 12),
    day: clampValue(Math.round(day), 1, 31),
  };
}
