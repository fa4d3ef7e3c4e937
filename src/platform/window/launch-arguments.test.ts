import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { findLaunchFile, hasEnableMcpSwitch } from './launch-arguments.ts';

test('the first argument that names a project file is opened', () => {
  const folder = aTempFolder();
  for (const name of ['program.kzlvgl', 'notes.txt', '-v.kzlvgl', 'Demo.KZLVGL', 'later.kzlvgl']) {
    writeFileSync(join(folder, name), '');
  }
  mkdirSync(join(folder, 'folder.kzlvgl'));
  const launchFile = (...args: string[]) =>
    findLaunchFile({ args: ['program.kzlvgl', ...args], workingFolder: folder });

  const notProjects = ['-v.kzlvgl', 'notes.txt', 'missing.kzlvgl', 'folder.kzlvgl', 'nul\0.kzlvgl'];
  expect(launchFile(...notProjects)).toBeUndefined();
  expect(launchFile(...notProjects, 'Demo.KZLVGL', 'later.kzlvgl')).toBe(
    join(folder, 'Demo.KZLVGL'),
  );
  expect(launchFile(join(folder, 'later.kzlvgl'))).toBe(join(folder, 'later.kzlvgl'));
});

test('the switch counts anywhere but in place of the program', () => {
  const hasSwitch = (...args: string[]) => hasEnableMcpSwitch({ args, workingFolder: '/' });
  expect(hasSwitch('host.js', 'demo.kzlvgl', '--enable-mcp')).toBe(true);
  expect(hasSwitch('--enable-mcp')).toBe(false);
});
