export interface CalendarDay {
  readonly day: number;
  readonly isOfMonth: boolean;
}

/** Six weeks from the Sunday on or before the first of the month. Months count from 1. */
export function calendarDays(year: number, month: number): readonly CalendarDay[] {
  const firstWeekday = utcDate(year, month, 1).getUTCDay();
  return Array.from({ length: 42 }, (_, index) => {
    const date = utcDate(year, month, 1 + index - firstWeekday);
    return { day: date.getUTCDate(), isOfMonth: date.getUTCMonth() === month - 1 };
  });
}

function utcDate(year: number, month: number, day: number): Date {
  const date = new Date(0);
  // Date.UTC would take the year 26 for 1926.
  date.setUTCFullYear(year, month - 1, day);
  return date;
}
