import { patchTimer, type TimerPatch } from '../../model/timers/timer-rules.ts';
import type { TimerRow } from '../../model/timers/timer-rows.ts';
import type { TimersChange } from '../state/actions/timers.ts';

/** What the user enters for many timers at once. Blank texts and "keep" change nothing. */
export interface TimerBatch {
  readonly period: string;
  readonly repeat: string;
  readonly mode: BatchChoice;
  readonly autoStart: BatchChoice;
}

export type BatchChoice = 'keep' | 'on' | 'off';

export const emptyBatch: TimerBatch = { period: '', repeat: '', mode: 'keep', autoStart: 'keep' };

export function isEmptyBatch({ period, repeat, mode, autoStart }: TimerBatch): boolean {
  return !period.trim() && !repeat.trim() && mode === 'keep' && autoStart === 'keep';
}

/** What the fields change in timers. Nothing when none holds something that a timer can have. */
export function readBatch({ period, repeat, mode, autoStart }: TimerBatch): TimerPatch | undefined {
  const patch: TimerPatch = {
    ...numberFrom(1, period, 'periodMs'),
    ...numberFrom(0, repeat, 'repeatCount'),
    ...(mode !== 'keep' && { activeOnly: mode === 'on' }),
    ...(autoStart !== 'keep' && { autoStart: autoStart === 'on' }),
  };
  return Object.keys(patch).length > 0 ? patch : undefined;
}

function numberFrom(least: number, text: string, field: keyof TimerPatch): TimerPatch {
  const number = Number(text);
  const isValid = text.trim() !== '' && Number.isFinite(number) && number >= least;
  return isValid ? { [field]: number } : {};
}

/** The lists of all owners of the chosen timers. Without a patch the timers are taken out. */
export function batchChanges(
  rows: readonly TimerRow[],
  chosen: readonly TimerRow[],
  patch?: TimerPatch,
): readonly TimersChange[] {
  const ownerIds = [...new Set(chosen.map(({ screenId }) => screenId))];
  return ownerIds.map((ownerId) => ({
    ownerId,
    timers: rows
      .filter(({ screenId }) => screenId === ownerId)
      .flatMap((row) => {
        if (!chosen.includes(row)) return row.timer;
        return patch ? patchTimer(row.timer, patch, row.scope) : [];
      }),
  }));
}
