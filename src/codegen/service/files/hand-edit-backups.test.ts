import { mkdirSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { replaceClock } from '../../../base/clock.ts';
import { aTempFolder } from '../../../testing/temp-folder.ts';
import { writeFiles } from '../../../testing/write-files.ts';
import { buildFileHeader } from '../../core/templates/file-header.ts';
import { addToCodegenManifest, isChangedSince } from './codegen-manifest.ts';
import { HandEditBackup } from './hand-edit-backups.ts';

test('the five newest backups stay, the last one, and what no generation makes again', async () => {
  const projectDir = aTempFolder();
  const root = join(projectDir, '.kz54/backup');
  const exported = 'generated/storage_export/logo.png';
  writeFiles(projectDir, { [exported]: 'PNG of a colleague' });
  addToCodegenManifest(projectDir, [], [exported]);
  const backUp = async (second: number, text = `${buildFileHeader('a.c')}\nint mine;`) => {
    onTestFinished(replaceClock(() => new Date(2027, 0, 1, 0, 0, second).getTime()));
    const backup = new HandEditBackup(projectDir);
    await backup.secure([
      { relativePath: 'a.c', old: Buffer.from(text) },
      { relativePath: exported, old: Buffer.from('PNG') },
    ]);
    return backup.finish();
  };
  const names = () =>
    readdirSync(root)
      .map((name) => name.replace('20270101-00000', ''))
      .sort();

  // Whatever else lies there is the user's.
  mkdirSync(join(root, '0 kept'), { recursive: true });
  await backUp(1, 'int my_driver;');
  for (const second of [2, 3, 4, 5, 6, 7]) await backUp(second);
  expect(names()).toEqual(['0 kept', '1', '3', '4', '5', '6', '7']);
  // The clock was set back.
  await backUp(0);
  expect(names()).toEqual(['0', '0 kept', '1', '4', '5', '6', '7']);
  // Twice within a second.
  await backUp(7);
  expect(names()).toEqual(['0 kept', '1', '4', '5', '6', '7', '7_2']);
});

test('a file has not changed when an older manifest holds the SHA-1 of its bytes', () => {
  const change = { relativePath: 'a.c', old: Buffer.from('int a;\r\n') };
  const manifest = { 'a.c': '4cf9463a3bb3a03d2bdc6139e16e47caf9514a2c' };
  expect(isChangedSince(manifest, change)).toBe(false);
  expect(isChangedSince(manifest, { ...change, old: Buffer.from('int b;\r\n') })).toBe(true);
});
