import { symlinkSync } from 'node:fs';
import * as fs from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { hasLinks } from '../../../testing/links.ts';
import { aTempFolder } from '../../../testing/temp-folder.ts';
import { writeFiles } from '../../../testing/write-files.ts';
import { listCustomFiles, listCustomPaths } from './custom-files.ts';

vi.mock('node:fs/promises', { spy: true });

test('a folder that only others may open hides nothing but its own files', async () => {
  const projectDir = aTempFolder();
  writeFiles(projectDir, { 'custom/a.c': 'mine', 'custom/closed/b.c': '', 'custom/in/c.c': '' });
  const { readdir } = await vi.importActual<typeof fs>('node:fs/promises');
  vi.mocked(fs.readdir).mockImplementation(((path: string, options: object) =>
    path.endsWith('closed')
      ? Promise.reject(new Error('EACCES'))
      : readdir(path, options)) as typeof readdir);

  expect(await listCustomPaths(projectDir)).toEqual([
    'custom/a.c',
    'custom/closed',
    'custom/in/c.c',
  ]);
  expect(await listCustomFiles(projectDir)).toEqual([
    { relativePath: 'custom/a.c', content: 'mine' },
    { relativePath: 'custom/in/c.c', content: '' },
  ]);
});

test.skipIf(!hasLinks)('a link out of the project is not searched', async () => {
  const projectDir = aTempFolder();
  const outside = aTempFolder();
  writeFiles(outside, { 'a.c': '' });
  symlinkSync(outside, join(projectDir, 'custom'));
  expect(await listCustomPaths(projectDir)).toEqual([]);
});
