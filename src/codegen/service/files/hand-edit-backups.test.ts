import { mkdirSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { aTempFolder } from '../../../testing/temp-folder.ts';
import { backupHandEditedFiles, endsHandEdit } from './hand-edit-backups.ts';

test('the five newest backups stay, and the last one also when the clock was set back', async () => {
  const projectDir = aTempFolder();
  const root = join(projectDir, '.kz54/backup');
  const change = { relativePath: 'a.c', path: 'a.c', old: Buffer.from('mine'), content: 'new' };
  const backUp = (second: number) =>
    backupHandEditedFiles(projectDir, [change], `20270101-00000${second}`);
  const names = () => readdirSync(root).map((name) => name.replace('20270101-00000', ''));

  // Whatever else lies there is the user's.
  mkdirSync(join(root, '0 kept'), { recursive: true });
  for (const second of [1, 2, 3, 4, 5, 6]) await backUp(second);
  expect(names().sort()).toEqual(['0 kept', '2', '3', '4', '5', '6']);
  await backUp(0);
  expect(names().sort()).toEqual(['0', '0 kept', '3', '4', '5', '6']);
  // Twice within a second.
  await backUp(6);
  expect(names().sort()).toEqual(['0 kept', '3', '4', '5', '6', '6_2']);
});

test('a file is no edit by hand when an older manifest holds the SHA-1 of its bytes', () => {
  const change = { relativePath: 'a.c', path: 'a.c', old: Buffer.from('int a;\r\n') };
  const manifest = { 'a.c': '4cf9463a3bb3a03d2bdc6139e16e47caf9514a2c' };
  expect(endsHandEdit(change, manifest)).toBe(false);
  expect(endsHandEdit({ ...change, old: Buffer.from('int b;\r\n') }, manifest)).toBe(true);
});
