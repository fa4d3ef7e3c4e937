import { isFound } from '../../base/search.ts';
import type { Screen } from '../project/screen.ts';
import { globalTimerScreenId, type TimerDef } from './timer-def.ts';
import { collectTimerIssues, type TimerContext, type TimerIssue } from './timer-issues.ts';
import type { TimerScope } from './timer-rules.ts';

/** One timer in the list of all timers. */
export interface TimerRow {
  /** `globalTimerScreenId` for global timers, whose screen name is empty. */
  readonly screenId: string;
  readonly screenName: string;
  readonly scope: TimerScope;
  readonly timer: TimerDef;
  readonly issues: readonly TimerIssue[];
}

/** Global timers first, then those of each screen. */
export function collectTimerRows(
  screens: readonly Screen[],
  globalTimers: readonly TimerDef[] = [],
  context: TimerContext = {},
): TimerRow[] {
  const owners = [
    { id: globalTimerScreenId, name: '', timers: globalTimers, scope: 'global' as const },
    ...screens.map((screen) => ({ ...screen, scope: 'screen' as const })),
  ];
  return owners.flatMap(({ id, name, timers = [], scope }) =>
    timers.map((timer) => ({
      screenId: id,
      screenName: name,
      scope,
      timer,
      issues: collectTimerIssues(timer, timers, scope, { ...context, globalTimers, ownerId: id }),
    })),
  );
}

export interface TimerFilter {
  readonly screenId?: string;
  /** Looked for in the names of the timer, its screen and the functions it calls. */
  readonly query?: string;
  readonly onlyIssues?: boolean;
}

export function filterTimerRows(rows: readonly TimerRow[], filter: TimerFilter): TimerRow[] {
  return rows.filter(
    (row) =>
      (!filter.screenId || row.screenId === filter.screenId) &&
      (!filter.onlyIssues || row.issues.length > 0) &&
      isFound(filter.query ?? '', searchedNames(row)),
  );
}

export function timerRowKey({ screenId, timer }: TimerRow): string {
  return `${screenId}::${timer.id}`;
}

function searchedNames({ timer, screenName }: TimerRow): string[] {
  const functionNames = timer.actions.map(
    (action) => (action.type === 'call-function' && action.functionName) || '',
  );
  return [timer.varName, screenName, ...functionNames];
}
