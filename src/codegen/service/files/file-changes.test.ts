import { readFileSync, symlinkSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { hasLinks } from '../../../testing/links.ts';
import { aTempFolder } from '../../../testing/temp-folder.ts';
import { writeFiles as fill } from '../../../testing/write-files.ts';
import { diffFiles, writeFiles } from './file-changes.ts';

test('a file that the user saves during a generation is not overwritten', async () => {
  const root = aTempFolder();
  fill(root, { 'a.c': 'old', 'b.c': 'old' });
  const files = ['a.c', 'b.c', 'c.c'].map((relativePath) => ({ relativePath, content: 'new' }));
  const changes = diffFiles(files, root);
  fill(root, { 'b.c': 'mine', 'c.c': 'mine' });

  await expect(writeFiles(changes)).rejects.toThrow('b.c was changed while code was generated');

  expect(['a.c', 'b.c', 'c.c'].map((name) => readFileSync(join(root, name), 'utf8'))).toEqual([
    'old',
    'mine',
    'mine',
  ]);
});

test('a file outside the folder stops the generation before anything is written', () => {
  const root = join(aTempFolder(), 'demo');
  fill(root, { 'a.c': 'old' });
  if (hasLinks) symlinkSync('..', join(root, 'generated'));
  const content = 'new';
  for (const relativePath of hasLinks ? ['../a.c', 'generated/a.c'] : ['../a.c']) {
    expect(() => diffFiles([{ relativePath, content }], root)).toThrow('leads out');
  }
});
