/*
 * Checks which argument findLaunchFile picks, with real files in a temporary folder, since
 * candidates are looked up on the disk.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { findLaunchFile } from './launch-arguments.ts';

test('the first argument that names a project file is opened', () => {
  const folder = aTempFolder();
  for (const name of ['program.kzlvgl', 'notes.txt', '-v.kzlvgl', 'Demo.KZLVGL', 'later.kzlvgl']) {
    writeFileSync(join(folder, name), '');
  }
  mkdirSync(join(folder, 'folder.kzlvgl'));
  // The program's own name is an existing project file too, so it would be found if the first
  // argument were not skipped.
  const launchFile = (...args: string[]) =>
    findLaunchFile({ args: ['program.kzlvgl', ...args], workingFolder: folder });

  // The null byte makes statSync throw, which counts as no file.
  const notProjects = ['-v.kzlvgl', 'notes.txt', 'missing.kzlvgl', 'folder.kzlvgl', 'nul\0.kzlvgl'];
  expect(launchFile(...notProjects)).toBeUndefined();
  expect(launchFile(...notProjects, 'Demo.KZLVGL', 'later.kzlvgl')).toBe(
    join(folder, 'Demo.KZLVGL'),
  );
  expect(launchFile(join(folder, 'later.kzlvgl'))).toBe(join(folder, 'later.kzlvgl'));
});
