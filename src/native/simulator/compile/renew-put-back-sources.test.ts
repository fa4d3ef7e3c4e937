/*
 * Puts old sources back by renaming them and checks that renewPutBackSources makes them newer than
 * the program.
 */
import { renameSync, statSync, utimesSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { aTempFolder } from '../../../testing/temp-folder.ts';
import { writeFiles } from '../../../testing/write-files.ts';
import { renewPutBackSources } from './renew-put-back-sources.ts';

test('older sources that are put back count as new, wherever the build looks for sources', async () => {
  const projectDir = aTempFolder();
  const folders = ['generated/font', 'custom', 'simulator', 'simulator/host/image'];
  const sources = folders.map((folder) => join(projectDir, folder, 'a.c'));
  const program = join(projectDir, 'simulator/build/simulator.exe');
  const isNew = () => sources.map((path) => statSync(path).mtimeMs > statSync(program).mtimeMs);
  writeFiles(projectDir, Object.fromEntries(folders.map((folder) => [`${folder}/a.c.bak`, ''])));
  // One second into 1970, long before the program is written.
  for (const path of sources) utimesSync(`${path}.bak`, 1, 1);
  writeFiles(projectDir, { 'simulator/build/simulator.exe': '' });
  // Keeps the renames apart from the program in time, since the change times of both are compared.
  await sleep(20);
  for (const path of sources) renameSync(`${path}.bak`, path);
  // A rename keeps the modification time, so the build would still skip all four.
  expect(isNew()).toEqual([false, false, false, false]);
  await renewPutBackSources(projectDir, program);
  expect(isNew()).toEqual([true, true, true, true]);
});
