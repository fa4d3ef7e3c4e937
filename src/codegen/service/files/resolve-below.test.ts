/*
 * Tries the readers of generated files and the writer of custom files on good and bad paths in one
 * temporary project. Files outside the permitted folders, and links that lead to them where links
 * can be made, serve as bait. The readers reject with an error, whereas the writer answers with an
 * object that carries it.
 */
import { symlinkSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { hasLinks } from '../../../testing/links.ts';
import { aTempFolder } from '../../../testing/temp-folder.ts';
import { writeFiles } from '../../../testing/write-files.ts';
import { writeCustomFile } from './custom-files.ts';
import { readGeneratedArrayFile, readStorageExportFile } from './listed-files.ts';

/** A project with a link that leads out of it. */
function aProjectFolder(): string {
  const folder = aTempFolder();
  writeFiles(folder, {
    'secret.txt': 'secret',
    'demo/demo.json': '{}',
    'demo/custom/a.c': '',
    'demo/generated/font/a.c': 'font',
    'demo/generated/storage_export/a.json': 'layout',
    'demo/generated/storage_export/a.png': '',
  });
  if (hasLinks) {
    symlinkSync(folder, join(folder, 'demo/generated/storage_export/out'));
    symlinkSync(folder, join(folder, 'demo/custom/out'));
  }
  return join(folder, 'demo');
}

test('a path leads nowhere but to the files that an operation is for', async () => {
  const projectDir = aProjectFolder();
  const save = (relativePath: string) =>
    writeCustomFile({ projectDir, relativePath, content: 'new' });

  expect(await readGeneratedArrayFile(projectDir, 'generated/font/a.c')).toBe('font');
  // The first path has the wrong start. The other two start well, but only one name may follow the
  // folder, so a further slash is enough to refuse them before they are resolved.
  for (const path of ['demo.json', 'generated/font/../../demo.c', 'generated/font/x/a.c']) {
    const error = `Invalid generated font file: ${path}`;
    await expect(readGeneratedArrayFile(projectDir, path)).rejects.toThrow(error);
  }

  // Backslashes become slashes before the start of the path is compared.
  const layout = 'generated\\storage_export\\a.json';
  expect(await readStorageExportFile(projectDir, layout)).toBe('layout');
  // The picture fails by its ending. The other paths end like texts and begin with the right
  // folder, so only resolving them can show that they lead out.
  for (const name of ['a.png', '../../demo.json', ...(hasLinks ? ['out/secret.txt'] : [])]) {
    const path = `generated/storage_export/${name}`;
    const error = `Invalid storage export file: ${path}`;
    await expect(readStorageExportFile(projectDir, path)).rejects.toThrow(error);
  }

  // The folder custom/new doesn't exist yet, so saving has to make it.
  expect(await save('custom/new/a.c')).toEqual({ success: true });
  const throughLink = hasLinks ? ['custom/out/secret.txt'] : [];
  for (const path of ['demo.json', 'custom/../demo.json', '/custom/a.c', ...throughLink]) {
    const error = `Invalid custom file path: ${path}`;
    expect(await save(path)).toEqual({ success: false, error });
  }
});
