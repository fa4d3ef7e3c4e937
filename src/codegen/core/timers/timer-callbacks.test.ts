/*
 * Checks what buildTimerCallbacks makes of timers: whole periods and repeat counts, the C calls in
 * their bodies, and names that don't collide.
 */
import { expect, test } from 'vitest';
import { createTimer } from '../../../model/timers/timer-rules.ts';
import { aBuild } from '../../../testing/generated-code.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { treeCallFunctionDeclarations } from '../events/call-functions.ts';
import { buildTimerCallbacks } from './timer-callbacks.ts';

// The period never falls below 1, so 0.4 becomes 1. A repeat count of 0, a negative one or one
// with a fraction gives undefined, which means endless.
test.each([
  [0.4, 3, 1, 3],
  [1500.6, 0, 1501, undefined],
  [20, -1, 20, undefined],
  [20, 1.5, 20, undefined],
])('a timer of %s ms with repeat count %s', (periodMs, repeatCount, period, count) => {
  const timer = { id: 't', varName: 't', periodMs, repeatCount, autoStart: true, actions: [] };
  const [callback] = buildTimerCallbacks('Main', [timer], aBuild(aProject()));
  expect(callback).toMatchObject({ periodMs: period });
  expect(callback?.repeatCount).toBe(count);
});

test('a function that events call too gets no event from a timer', () => {
  const actions = ['refresh', 'tick'].map((functionName) => ({
    id: functionName,
    type: 'call-function' as const,
    functionName,
  }));
  // The event calls refresh alone; tick is left to the timer.
  const events = [{ id: 'e', code: 'LV_EVENT_CLICKED', actions: actions.slice(0, 1) }];
  const timer = { id: 't', varName: 't', periodMs: 20, autoStart: true, actions };
  const screen = aScreen({ widgets: [aWidget('lv_btn', { events })], timers: [timer] });
  const build = aBuild(aProject({ screens: [screen] }));
  expect(buildTimerCallbacks('screen', [timer], build)[0]?.body).toEqual([
    'refresh(NULL); /* there is no lv_event_t here */',
    'tick(t);',
  ]);
  // refresh is declared once, with the event parameter, although the timer calls it too. That is
  // why the timer has to pass NULL, while tick gets the timer itself.
  expect(treeCallFunctionDeclarations(screen, build)).toEqual([
    'void refresh(lv_event_t * e);',
    'void tick(lv_timer_t * t);',
  ]);
});

test.each([
  [
    ['alarm', 'alarm_stop'],
    ['alarm', 'alarm_stop_2'],
  ],
  [
    ['close_cb', 'close'],
    ['close_cb', 'close_2'],
  ],
  [
    ['alarm', 'alarm_left'],
    ['alarm', 'alarm_left_2'],
  ],
])('global timers %s share no variable or function', (names, fields) => {
  // A global timer is stopped by calling its handle's name with _stop added. A second timer named
  // alarm_stop would clash with that function of alarm, so it becomes alarm_stop_2.
  const timers = names.map((varName) => ({ ...createTimer(varName, 'global'), repeatCount: 2 }));
  const ofProject = buildTimerCallbacks('ui', timers, aBuild(aProject()));
  expect(ofProject.map(({ fieldName }) => fieldName)).toEqual(fields);
  // Under the prefix of a screen the same names stay as they are.
  const ofScreen = buildTimerCallbacks('home', timers, aBuild(aProject()));
  expect(ofScreen.map(({ fieldName }) => fieldName)).toEqual(names);
});
