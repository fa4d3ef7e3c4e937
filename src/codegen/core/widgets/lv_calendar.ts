import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';

export function calendarContext(widget: WidgetNode) {
  const { year, month, day } = propsOf(widget, 'lv_calendar');
  // LVGL looks its name up in a table of twelve, without asking whether it is there.
  return { year, month: Math.min(12, Math.max(1, month)), day };
}
