import type { TimerDef } from '../../../model/timers/timer-def.ts';
import type { BuildContext } from '../build-context.ts';
import { notBuilt } from '../not-built.ts';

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
export const buildTimerCallbacks: (
  prefix: string,
  timers: readonly TimerDef[],
  build: BuildContext,
) => TimerCallback[] = (prefix, timers) =>
  timers.length > 0 ? notBuilt(`timers of ${prefix}`) : [];
