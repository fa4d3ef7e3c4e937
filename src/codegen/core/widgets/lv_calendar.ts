import { todaysCalendarDate } from '../../../model/widgets/calendar-date.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { propNumber } from './widget-props.ts';

export function calendarContext(widget: WidgetNode) {
  const today = todaysCalendarDate();
  const month = propNumber(widget, 'month') ?? today.month;
  return {
    year: propNumber(widget, 'year') ?? today.year,
    // LVGL looks its name up in a table of twelve, without asking whether it is there.
    month: Math.min(12, Math.max(1, month)),
    day: propNumber(widget, 'day') ?? today.day,
  };
}
