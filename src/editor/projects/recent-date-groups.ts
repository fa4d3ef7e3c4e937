import { nowMs } from '../../base/clock.ts';

/** In the order in which lists show them. Each has its title under `welcome`. */
export const recentDateGroups = [
  'groupToday',
  'groupYesterday',
  'groupThisWeek',
  'groupThisMonth',
  'groupEarlier',
] as const;

export type RecentDateGroup = (typeof recentDateGroups)[number];

/** By the local calendar. Weeks begin on Sunday, and may reach back into the last month. */
export function recentDateGroupOf(openedAt: number): RecentDateGroup {
  const now = new Date(nowMs());
  const midnight = (daysAgo: number) =>
    new Date(now.getFullYear(), now.getMonth(), now.getDate() - daysAgo).getTime();

  if (openedAt >= midnight(0)) return 'groupToday';
  if (openedAt >= midnight(1)) return 'groupYesterday';
  if (openedAt >= midnight(now.getDay())) return 'groupThisWeek';
  if (openedAt >= midnight(now.getDate() - 1)) return 'groupThisMonth';
  return 'groupEarlier';
}
