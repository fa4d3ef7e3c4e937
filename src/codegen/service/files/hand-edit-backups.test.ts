import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { aTempFolder } from '../../../testing/temp-folder.ts';
import { backupHandEditedFiles, endsHandEdit } from './hand-edit-backups.ts';

test('the five newest backups stay, and the last one also when the clock was set back', async () => {
  const projectDir = aTempFolder();
  const change = { relativePath: 'a.c', path: 'a.c', old: Buffer.from('mine'), content: 'new' };
  const backUp = (stamp: string) => backupHandEditedFiles(projectDir, [change], stamp);
  const names = () => readdirSync(join(projectDir, '.kz54/backup')).sort();

  for (const stamp of ['1', '2', '3', '4', '5', '6']) await backUp(stamp);
  expect(names()).toEqual(['2', '3', '4', '5', '6']);
  await backUp('0');
  expect(names()).toEqual(['0', '3', '4', '5', '6']);
  // Twice within a second.
  await backUp('6');
  expect(names()).toEqual(['3', '4', '5', '6', '6_2']);
});

test('a file is no edit by hand when an older manifest holds the SHA-1 of its bytes', () => {
  const change = { relativePath: 'a.c', path: 'a.c', old: Buffer.from('int a;\r\n') };
  const manifest = { 'a.c': '4cf9463a3bb3a03d2bdc6139e16e47caf9514a2c' };
  expect(endsHandEdit(change, manifest)).toBe(false);
  expect(endsHandEdit({ ...change, old: Buffer.from('int b;\r\n') }, manifest)).toBe(true);
});
