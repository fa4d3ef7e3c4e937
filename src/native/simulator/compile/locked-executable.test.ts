import { mkdirSync, readdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { replaceClock } from '../../../base/clock.ts';
import { aTempFolder } from '../../../testing/temp-folder.ts';
import { moveLockedExecutable } from './locked-executable.ts';

/** Like a program that runs on Windows, a folder can be renamed but not written. */
const lock = (path: string) => mkdirSync(join(path, 'held'), { recursive: true });

test('a program that still runs makes way, and goes once it is free', async () => {
  const folder = aTempFolder();
  const path = join(folder, 'simulator.exe');
  const restoreClock = replaceClock(() => 1234);
  expect(await moveLockedExecutable(path)).toBeUndefined();

  lock(path);
  expect(await moveLockedExecutable(path)).toBe(`${path}.old`);
  lock(path);
  expect(await moveLockedExecutable(path)).toBe(`${path}.old-1234`);
  restoreClock();

  writeFileSync(path, '');
  writeFileSync(`${path}.old-99`, '');
  expect(await moveLockedExecutable(path)).toBeUndefined();
  expect(readdirSync(folder)).toEqual([
    'simulator.exe',
    'simulator.exe.old',
    'simulator.exe.old-1234',
  ]);
});
