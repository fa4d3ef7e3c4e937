import { expect, test } from 'vitest';
import { globalTimerScreenId } from '../../../model/timers/timer-def.ts';
import { createTimer } from '../../../model/timers/timer-rules.ts';
import { anEditor } from '../../../testing/an-editor.ts';
import { aProject, aScreen } from '../../../testing/records.ts';
import { hasUnsavedWork } from '../unsaved-work.ts';
import { applyTimerBatch, changeTimerBatch, updateTimers } from './timers.ts';

test('timers of several owners change in one undo step', () => {
  const [first, second] = [createTimer('first'), createTimer('second')];
  const screens = [aScreen({ id: 'a', timers: [first] }), aScreen({ id: 'b', timers: [first] })];
  const editor = anEditor({ kzProject: aProject({ screens }) });
  const timers = () => {
    const { timers: global, screens = [] } = editor.state.kzProject ?? {};
    return [global, ...screens.map((screen) => screen.timers)];
  };
  editor.run(updateTimers, [
    { ownerId: globalTimerScreenId, timers: [second] },
    { ownerId: 'a', timers: [] },
  ]);
  expect(timers()).toEqual([[second], undefined, [first]]);
  editor.undo();
  expect(timers()).toEqual([undefined, [first], [first]]);
});

test('what is entered for ticked timers is unsaved work until it is applied, or they are gone', () => {
  const clock = createTimer('clock', 'global');
  const editor = anEditor({ kzProject: aProject({ timers: [clock] }) })
    .run(changeTimerBatch, { ticked: new Set([`${globalTimerScreenId}::${clock.id}`]) })
    .run(changeTimerBatch, { period: '500' });
  const entered = editor.state;
  expect(hasUnsavedWork(entered)).toBe(true);

  const applied = applyTimerBatch(entered);
  expect(applied.kzProject?.timers).toEqual([{ ...clock, periodMs: 500 }]);
  expect(hasUnsavedWork({ ...applied, isProjectDirty: false })).toBe(false);

  const emptied = updateTimers(entered, [{ ownerId: globalTimerScreenId, timers: [] }]);
  expect(hasUnsavedWork({ ...emptied, isProjectDirty: false })).toBe(false);
});
