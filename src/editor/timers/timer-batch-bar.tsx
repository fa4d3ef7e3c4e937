/*
 * Draws the bar that edits many timers at once. The entries live in the design store: each field
 * shows its part of the batch and sends a change straight back, and the store applies them when
 * asked. Deleting is worked out here from the rows and asks for confirmation first. The only local
 * state is the choice for which that question was raised.
 */
import { useState } from 'react';
import {
  batchChanges,
  type BatchChoice,
  emptyBatch,
  isEmptyBatch,
  type TimerBatch,
} from '../../model/timers/timer-batch.ts';
import type { TimerRow } from '../../model/timers/timer-rows.ts';
import { Select } from '../controls/select.tsx';
import { Input } from '../controls/text-fields.tsx';
import { type TextKey, useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';

export interface TimerBatchBarProps {
  readonly batch: TimerBatch;
  /**
   * Has to include timers that aren't ticked, because a deletion hands over the remaining list of
   * each owner.
   */
  readonly rows: readonly TimerRow[];
  /** Those that are ticked. */
  readonly chosen: readonly TimerRow[];
}

/** Changes or deletes all timers that are ticked. */
export function TimerBatchBar({ batch, rows, chosen }: TimerBatchBarProps) {
  const t = useTexts();
  // Another choice is another question.
  const [deleting, setDeleting] = useState<ReadonlySet<string>>();
  const count = chosen.length;
  const clear = () => design.changeTimerBatch(emptyBatch);
  // Leaves out the patch, which means removal. The selection is dropped because the selected timer
  // may be among the deleted ones, and the batch is emptied last.
  const remove = () => {
    design.updateTimers(batchChanges(rows, chosen));
    design.selectTimer(null);
    clear();
  };
  // Stores the raw text, so a field can be blank, which means keep. The least value is only a
  // bound for the browser's input; typed text isn't clamped here.
  const number = (field: 'period' | 'repeat', least: number) => (
    <label>
      {t(`timersPanel.col.${field}`)}
      <Input
        type="number"
        min={least}
        value={batch[field]}
        placeholder={t('timersPanel.batch.keep')}
        aria-label={t(`timersPanel.col.${field}`)}
        onChange={(event) => design.changeTimerBatch({ [field]: event.target.value })}
      />
    </label>
  );
  // Three states are needed because a plain switch couldn't say that the timers should keep what
  // they have. For the mode, 'on' is the active mode and 'off' the always mode.
  const choice = (
    field: 'mode' | 'autoStart',
    keys: { readonly label: TextKey; readonly on: TextKey; readonly off: TextKey },
  ) => (
    <label>
      {t(keys.label)}
      <Select<BatchChoice>
        aria-label={t(keys.label)}
        value={batch[field]}
        options={[
          { value: 'keep', label: t('timersPanel.batch.keep') },
          { value: 'on', label: t(keys.on) },
          { value: 'off', label: t(keys.off) },
        ]}
        onChange={(value) => design.changeTimerBatch({ [field]: value })}
      />
    </label>
  );
  const button = (key: TextKey, onClick: () => void, className = '') => (
    <button type="button" className={`btn small ${className}`} onClick={onClick}>
      {t(key)}
    </button>
  );
  // The delete question shows while the remembered set is the very object in batch.ticked. When
  // the batch gets another set, the comparison fails and the question goes away without an effect
  // to reset it. Cancelling stores undefined.
  return (
    <div className="timer-batch">
      <strong>{t('timersPanel.batch.selected', { count })}</strong>
      {number('period', 1)}
      {number('repeat', 0)}
      {choice('mode', {
        label: 'timersPanel.col.mode',
        on: 'properties.timers.modeActive',
        off: 'properties.timers.modeAlways',
      })}
      {choice('autoStart', {
        label: 'timersPanel.batch.autoStart',
        on: 'timersPanel.batch.yes',
        off: 'timersPanel.batch.no',
      })}
      <button
        type="button"
        className="btn small primary"
        disabled={isEmptyBatch(batch)}
        onClick={design.applyTimerBatch}
      >
        {t('timersPanel.batch.apply')}
      </button>
      <span className="timer-batch-end">
        {deleting === batch.ticked ? (
          <>
            {t('timersPanel.batch.confirmDelete', { count })}
            {button('timersPanel.batch.confirm', remove, 'primary danger')}
            {button('timersPanel.batch.cancel', () => setDeleting(undefined))}
          </>
        ) : (
          <>
            {button('timersPanel.batch.delete', () => setDeleting(batch.ticked), 'danger')}
            {button('timersPanel.batch.clear', clear)}
          </>
        )}
      </span>
    </div>
  );
}
