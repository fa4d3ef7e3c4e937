import type { EventAction } from '../events/event-action.ts';

/** Runs its actions again and again. Belongs to a screen or to the whole project. */
export interface TimerDef {
  readonly id: string;
  /** A C identifier, unique among the timers of its owner. */
  readonly varName: string;
  readonly periodMs: number;
  /** Absent means endless. */
  readonly repeatCount?: number;
  readonly autoStart: boolean;
  /** Screen timers: runs only while its screen is shown. */
  readonly activeOnly?: boolean;
  readonly actions: readonly EventAction[];
}

/** Stands for the project where a screen id is expected: the owner of the global timers. */
export const globalTimerScreenId = '__global__';
