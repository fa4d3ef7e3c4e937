import { expect, test } from 'vitest';
import { aScreen } from '../../testing/records.ts';
import { batchChanges, emptyBatch, readBatch } from './timer-batch.ts';
import { collectTimerRows } from './timer-rows.ts';
import { createTimer } from './timer-rules.ts';

test.each([
  [{ period: ' ' }, undefined],
  [{ period: '0.5', repeat: '-3' }, undefined],
  [{ period: '2.6', repeat: 'many' }, { periodMs: 2.6 }],
  [
    { repeat: '0', autoStart: 'off' as const },
    { repeatCount: 0, autoStart: false },
  ],
  [{ mode: 'on' as const }, { activeOnly: true }],
])('the fields %o change %o', (fields, patch) => {
  expect(readBatch({ ...emptyBatch, ...fields })).toEqual(patch);
});

test('only the chosen timers change, and global ones know no screen', () => {
  const [a, b] = [createTimer('a'), createTimer('b')];
  const clock = createTimer('clock', 'global');
  const rows = collectTimerRows([aScreen({ timers: [a, b] })], [clock]);
  const chosen = rows.filter(({ timer }) => timer !== b);
  expect(batchChanges(rows, chosen, { periodMs: 2.6, activeOnly: true })).toEqual([
    { ownerId: '__global__', timers: [{ ...clock, periodMs: 3 }] },
    { ownerId: 'screen', timers: [{ ...a, periodMs: 3 }, b] },
  ]);
  expect(batchChanges(rows, chosen)).toEqual([
    { ownerId: '__global__', timers: [] },
    { ownerId: 'screen', timers: [b] },
  ]);
});
