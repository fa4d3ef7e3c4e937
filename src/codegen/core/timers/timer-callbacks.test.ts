import { expect, test } from 'vitest';
import { aBuild } from '../../../testing/generated-code.ts';
import { aProject } from '../../../testing/records.ts';
import { buildTimerCallbacks } from './timer-callbacks.ts';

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
