import { nameTimerHandles } from '../../../model/object-ids/timer-handles.ts';
import type { TimerDef } from '../../../model/timers/timer-def.ts';
import type { BuildContext } from '../build-context.ts';
import { globalScopeName } from '../events/action-context.ts';
import { emitActions } from '../events/emit-action.ts';
import { toDuration, toInt32 } from '../widgets/whole-numbers.ts';
import { timerEnabledFlagName } from './timer-control.ts';

/** A timer with the function that runs its actions. */
export interface TimerCallback {
  readonly handleName: string;
  /** The member that holds a screen timer's handle. */
  readonly fieldName: string;
  readonly callbackName: string;
  readonly periodMs: number;
  readonly autoStart: boolean;
  /** Runs only while its screen is shown. */
  readonly activeOnly: boolean;
  /** Remembers whether an active-only timer was stopped. */
  readonly enabledFlag: string;
  /** Absent: endless. */
  readonly repeatCount?: number;
  /** C statements; none when the timer does nothing. */
  readonly body: readonly string[];
}

/** The prefix is "ui" for global timers, for others the name of their screen. */
export function buildTimerCallbacks(
  prefix: string,
  timers: readonly TimerDef[],
  build: BuildContext,
  scope = prefix,
): TimerCallback[] {
  const self = scope === globalScopeName ? undefined : { object: 'scr->obj', type: 'screen' };
  return nameTimerHandles(prefix, timers).map(({ timer, ...names }) => {
    const { periodMs, repeatCount = 0, autoStart, activeOnly, actions } = timer;
    return {
      ...names,
      periodMs: Math.max(1, toDuration(periodMs)),
      autoStart,
      activeOnly: activeOnly === true,
      enabledFlag: timerEnabledFlagName(names.handleName),
      repeatCount:
        Number.isInteger(repeatCount) && repeatCount > 0 ? toInt32(repeatCount) : undefined,
      body: emitActions(actions, { build, scope, self }),
    };
  });
}
