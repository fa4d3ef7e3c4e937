import { expect, test } from 'vitest';
import { replaceClock } from '../../base/clock.ts';
import { recentDateGroupOf } from './recent-date-groups.ts';

const march = (day: number, hour = 0) => new Date(2027, 2, day, hour).getTime();

test.each([
  ['on a Wednesday', march(3, 15), march(4), 'groupToday'],
  ['on a Wednesday', march(3, 15), march(3), 'groupToday'],
  ['on a Wednesday', march(3, 15), march(3) - 1, 'groupYesterday'],
  ['on a Wednesday', march(3, 15), march(2), 'groupYesterday'],
  ['on a Wednesday', march(3, 15), march(2) - 1, 'groupThisWeek'],
  ['on a Wednesday whose week began last month', march(3, 15), march(0), 'groupThisWeek'],
  ['on a Wednesday whose week began last month', march(3, 15), march(0) - 1, 'groupEarlier'],
  ['on a Sunday', march(14, 15), march(13), 'groupYesterday'],
  ['on a Sunday', march(14, 15), march(12), 'groupThisMonth'],
  ['on a Sunday', march(14, 15), march(1), 'groupThisMonth'],
  ['on a Sunday', march(14, 15), march(1) - 1, 'groupEarlier'],
])('%s a project is listed by its date', (_, now, openedAt, group) => {
  const resumeClock = replaceClock(() => now);
  expect(recentDateGroupOf(openedAt)).toBe(group);
  resumeClock();
});
