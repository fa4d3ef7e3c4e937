/*
 * Checks what stays in the log once it is full: its format and limit, build steps that replace
 * each other, and warnings that outlast a flood of plain lines.
 */
import { expect, onTestFinished, test } from 'vitest';
import { replaceClock } from '../../../base/clock.ts';
import { anEditor } from '../../../testing/an-editor.ts';
import { addLog } from './log.ts';

test('a line tells the local time and how serious it is; the last 200 lines stay', () => {
  // The clock stands still at a local time; month 0 is January and is written as 01. The former
  // clock returns when the test ends.
  onTestFinished(replaceClock(() => new Date(2027, 0, 2, 3, 4, 5).getTime()));
  const editor = anEditor();
  for (let number = 1; number <= 201; number++) editor.run(addLog, `line ${number}`, 'warn');
  expect(editor.state.logs).toHaveLength(200);
  expect(editor.state.logs[0]).toBe('[2027-01-02 03:04:05] [WARN] line 2');
});

test('a step of a build takes the place of the one before, unless the compiler said something', () => {
  const editor = anEditor();
  // The second warning separates the two builds, so the last step of the first one is not
  // overwritten.
  for (const text of ['one widget is left out', 'ui.c:3:1: warning: unused']) {
    editor.run(addLog, text, 'warn');
    editor.run(addLog, '[compiler] -- Configuring done');
    for (let step = 1; step <= 300; step++) editor.run(addLog, `[compiler] [${step}/300] Building`);
  }
  // Strips the time, which is not fixed in this test.
  expect(editor.state.logs.map((line) => line.replace(/^\[.*?\] /, ''))).toEqual([
    '[WARN] one widget is left out',
    '[INFO] [compiler] [300/300] Building',
    '[WARN] ui.c:3:1: warning: unused',
    '[INFO] [compiler] [300/300] Building',
  ]);
});

test('a warning outlasts the many lines of a tool', () => {
  const editor = anEditor();
  editor.run(addLog, 'too little memory', 'warn');
  for (let number = 1; number <= 300; number++) editor.run(addLog, `line ${number} of 300`);
  expect(editor.state.logs).toHaveLength(200);
  expect(editor.state.logs.slice(0, 2)).toEqual([
    expect.stringMatching(/too little memory$/),
    expect.stringMatching(/ line 102 of 300$/),
  ]);
});
