import { expect, onTestFinished, test } from 'vitest';
import { replaceClock } from '../../../base/clock.ts';
import { anEditor } from '../../../testing/an-editor.ts';
import { addLog } from './log.ts';

test('a line tells the local time and how serious it is; the last 200 lines stay', () => {
  onTestFinished(replaceClock(() => new Date(2027, 0, 2, 3, 4, 5).getTime()));
  const editor = anEditor();
  for (let number = 1; number <= 201; number++) editor.run(addLog, `line ${number}`, 'warn');
  expect(editor.state.logs).toHaveLength(200);
  expect(editor.state.logs[0]).toBe('[2027-01-02 03:04:05] [WARN] line 2');
});

test('a warning outlasts the many lines of a build', () => {
  const editor = anEditor();
  editor.run(addLog, 'too little memory', 'warn');
  for (let number = 1; number <= 300; number++) editor.run(addLog, `[${number}/300] Building`);
  expect(editor.state.logs).toHaveLength(200);
  expect(editor.state.logs.slice(0, 2)).toEqual([
    expect.stringMatching(/too little memory$/),
    expect.stringMatching(/ \[102\/300\] Building$/),
  ]);
});
