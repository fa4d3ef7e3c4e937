import type { ProjectDocument } from '../project/project-document.ts';
import type { TimersChange } from './timer-def.ts';
import { collectTimerRows, type TimerRow, timerRowKey } from './timer-rows.ts';
import { patchTimer, type TimerPatch } from './timer-rules.ts';

/** What the user enters for many timers at once. Blank texts and "keep" change nothing. */
export interface TimerBatch {
  /** The keys of their rows. */
  readonly ticked: ReadonlySet<string>;
  readonly period: string;
  readonly repeat: string;
  readonly mode: BatchChoice;
  readonly autoStart: BatchChoice;
}

export type BatchChoice = 'keep' | 'on' | 'off';

export const emptyBatch: TimerBatch = {
  ticked: new Set(),
  period: '',
  repeat: '',
  mode: 'keep',
  autoStart: 'keep',
};

export function isEmptyBatch({ period, repeat, mode, autoStart }: TimerBatch): boolean {
  return !period.trim() && !repeat.trim() && mode === 'keep' && autoStart === 'keep';
}

export function tickedRows(rows: readonly TimerRow[], { ticked }: TimerBatch): readonly TimerRow[] {
  return rows.filter((row) => ticked.has(timerRowKey(row)));
}

/** What the fields change in a project. Timers that were ticked may have been deleted since. */
export function enteredChanges(
  { screens, timers }: ProjectDocument,
  batch: TimerBatch,
): readonly TimersChange[] {
  const patch = readBatch(batch);
  if (!patch) return [];
  const rows = collectTimerRows(screens, timers);
  return batchChanges(rows, tickedRows(rows, batch), patch);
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
