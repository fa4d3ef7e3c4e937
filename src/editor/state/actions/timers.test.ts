import { expect, test } from 'vitest';
import { globalTimerScreenId } from '../../../model/timers/timer-def.ts';
import { createTimer } from '../../../model/timers/timer-rules.ts';
import { anEditor } from '../../../testing/an-editor.ts';
import { aProject, aScreen } from '../../../testing/records.ts';
import { updateTimers } from './timers.ts';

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
