import { nowMs } from '../../base/clock.ts';

/** The date that a calendar shows until it gets its own: today, in the user's time zone. */
export function todaysCalendarDate(): { year: number; month: number; day: number } {
  const today = new Date(nowMs());
  return { year: today.getFullYear(), month: today.getMonth() + 1, day: today.getDate() };
}
