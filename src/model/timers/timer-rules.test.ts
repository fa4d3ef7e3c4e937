import { expect, test } from 'vitest';
import type { TimerDef } from './timer-def.ts';
import {
  createTimer,
  duplicateTimer,
  nextTimerVarName,
  patchTimer,
  uniqueTimerVarName,
} from './timer-rules.ts';

test('only a screen timer begins tied to its screen', () => {
  const common = { id: expect.any(String), varName: 't', periodMs: 1000, autoStart: true };
  expect(createTimer('t')).toEqual({ ...common, activeOnly: true, actions: [] });
  expect(createTimer('t', 'global')).toEqual({ ...common, actions: [] });
});

test('a new name takes the first free number', () => {
  const timers = ['timer1', 'timer3'].map((name) => createTimer(name));
  expect(nextTimerVarName(timers)).toBe('timer2');
  expect(nextTimerVarName(timers, 'global_timer')).toBe('global_timer1');
  expect(uniqueTimerVarName('blink', new Set(['blink', 'blink_2']))).toBe('blink_3');
});

test('an edited timer runs in whole steps, and without a count it is endless', () => {
  const timer = { ...createTimer('t'), repeatCount: 5 };
  expect(patchTimer(timer, { periodMs: 0, repeatCount: 2.6 }, 'screen')).toEqual({
    ...timer,
    periodMs: 1,
    repeatCount: 3,
  });
  expect(patchTimer(timer, { repeatCount: 0 }, 'screen').repeatCount).toBeUndefined();
  expect(patchTimer(timer, { repeatCount: 0.2 }, 'screen').repeatCount).toBe(1);
  expect(patchTimer(timer, { activeOnly: false }, 'screen').activeOnly).toBeUndefined();
  expect(patchTimer(createTimer('g', 'global'), { activeOnly: true }, 'global').activeOnly).toBe(
    undefined,
  );
});

test('a copied timer controls itself and no timer that it leaves behind', () => {
  const timer: TimerDef = {
    ...createTimer('blink'),
    actions: [
      { id: 'code', type: 'custom-code', customCode: 'f();' },
      { id: 'other', type: 'timer-control', targetTimerId: 'elsewhere' },
    ],
  };
  const stopSelf = { type: 'timer-control', timerOperation: 'stop' } as const;
  const source: TimerDef = {
    ...timer,
    actions: [...timer.actions, { ...stopSelf, id: 'self', targetTimerId: timer.id }],
  };
  const copy = duplicateTimer(source, [source]);
  const newIdOtherThan = (id: string) => expect.not.stringMatching(new RegExp(`^${id}$`));
  expect(copy).toEqual({
    ...source,
    id: newIdOtherThan(source.id),
    varName: 'blink_2',
    actions: [
      { id: newIdOtherThan('code'), type: 'custom-code', customCode: 'f();' },
      { ...stopSelf, id: newIdOtherThan('self'), targetTimerId: copy.id },
    ],
  });
});
