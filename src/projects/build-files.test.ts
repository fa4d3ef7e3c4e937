/*
 * Tests two decisions about build files without building anything: what the scaffold is told about
 * a damaged project, and when a simulator folder counts as one that needs files.
 */
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { aProject, aScreen } from '../testing/records.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
import { findMissingBuildFiles, scaffoldOptionsOf } from './build-files.ts';

// The timer lacks its varName and the version its v. The repair supplies the first, the lookup of
// versions the second.
test('missing build files are made of a project whose records are whole', () => {
  const screen = { ...aScreen(), timers: [{ id: 'tick' }] };
  const damaged = { ...aProject(), lvglVersion: '9.6.0', screens: [screen] };
  const options = scaffoldOptionsOf(damaged as unknown as ProjectDocument);
  expect(options).toMatchObject({
    lvglVersion: 'v9.6.0',
    projectData: { screens: [{ timers: [{ id: 'tick', varName: expect.any(String) }] }] },
  });
});

// The project file itself is never written, as only its folder is looked at. One entry besides the
// preview's two, here build, is enough to make the files count as missing.
test('what the device preview keeps is no simulator that lacks files', () => {
  const folder = aTempFolder();
  const project = join(folder, 'demo.kzlvgl');
  for (const name of ['.kz54', 'host']) {
    mkdirSync(join(folder, 'simulator', name), { recursive: true });
  }
  expect(findMissingBuildFiles(project)).toEqual([]);
  mkdirSync(join(folder, 'simulator', 'build'));
  expect(findMissingBuildFiles(project)).toContain('CMakeLists.txt');
});
