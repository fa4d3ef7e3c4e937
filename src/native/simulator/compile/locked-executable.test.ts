/*
 * Runs moveLockedExecutable against a path that is really locked, and checks the name it answers
 * and what stays in the folder.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { copyFileSync, mkdirSync, readdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { replaceClock } from '../../../base/clock.ts';
import { aTempFolder } from '../../../testing/temp-folder.ts';
import { moveLockedExecutable } from './locked-executable.ts';

/** What can be renamed but not written: a program that runs, and elsewhere than on Windows a folder. */
function lock(path: string): void {
  // Such a folder can't be opened for writing, and rm without recursive leaves it. The entry
  // inside keeps a second folder from being renamed over it.
  if (process.platform !== 'win32') return void mkdirSync(join(path, 'held'), { recursive: true });
  copyFileSync(process.execPath, path);
  const program = spawn(path, ['--eval', 'setInterval(() => {}, 1000)'], { stdio: 'ignore' });
  onTestFinished(async () => {
    program.kill();
    // Windows holds the file until the process is gone.
    await once(program, 'exit');
  });
}

test('a program that still runs makes way, and goes once it is free', async () => {
  const folder = aTempFolder();
  const path = join(folder, 'simulator.exe');
  const restoreClock = replaceClock(() => 1234);
  expect(await moveLockedExecutable(path)).toBeUndefined();

  lock(path);
  expect(await moveLockedExecutable(path)).toBe(`${path}.old`);
  lock(path);
  // The first leftover still holds .old, so the name with the clock's 1234 is taken.
  expect(await moveLockedExecutable(path)).toBe(`${path}.old-1234`);
  restoreClock();

  writeFileSync(path, '');
  writeFileSync(`${path}.old-99`, '');
  // The program can be written now, and .old-99 is free and gets deleted; both locked leftovers
  // stay.
  expect(await moveLockedExecutable(path)).toBeUndefined();
  expect(readdirSync(folder)).toEqual([
    'simulator.exe',
    'simulator.exe.old',
    'simulator.exe.old-1234',
  ]);
});
