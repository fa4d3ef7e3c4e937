import { newId } from '../../base/ids.ts';
import { eventAction } from '../events/event-action.ts';
import {
  listById,
  number,
  record,
  required,
  text,
  type ValueOf,
  yesNo,
} from '../project/record-kinds.ts';

/** Runs its actions again and again. Belongs to a screen or to the whole project. */
export type TimerDef = ValueOf<typeof timerDef>;

export const timerDef = record({
  id: required(text, newId),
  /** A C identifier, unique among the timers of its owner. Of an empty one the editor tells. */
  varName: required(text, ''),
  periodMs: required(number, 1000),
  /** Absent means endless. */
  repeatCount: number,
  autoStart: required(yesNo, true),
  /** Screen timers: runs only while its screen is shown. */
  activeOnly: yesNo,
  actions: required(listById(eventAction), []),
});

/** Stands for the project where a screen id is expected: the owner of the global timers. */
export const globalTimerScreenId = '__global__';

/** The timers of one screen or, under `globalTimerScreenId`, of the project. */
export interface TimersChange {
  readonly ownerId: string;
  readonly timers: readonly TimerDef[];
}
