/*
 * Runs whole exports into a temporary project and looks at which files remain and which were
 * backed up. One helper stands for a generation: it writes both kinds of export, records them in
 * the manifest and finishes the backup. What a second call does therefore depends on the layout
 * files and the manifest that the first one left.
 */
import { readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { aProject } from '../../../testing/records.ts';
import { aTempFolder } from '../../../testing/temp-folder.ts';
import { writeFiles } from '../../../testing/write-files.ts';
import { addToCodegenManifest } from './codegen-manifest.ts';
import { HandEditBackup } from './hand-edit-backups.ts';
import { listFiles } from './list-files.ts';
import { type StorageExport, writeStorageExport } from './storage-export.ts';

const folder = 'generated/storage_export';

/** What a generation does that exports these images and a font. */
async function exportAnew(projectDir: string, images: Readonly<Record<string, string>>) {
  const backup = new HandEditBackup(projectDir);
  // The writer asks mustStay before it overwrites or removes a file whose content differs, so both
  // exports have to share this one backup.
  const request = { project: aProject(), projectDir, isDryRun: false, mustStay: backup.mustStay };
  const withLayout = (kind: 'image' | 'font', files: object): StorageExport => {
    const entries = Object.keys(files).map((path) => ({ path }));
    const layout = JSON.stringify({ [`${kind}s`]: entries });
    return new Map(Object.entries({ ...files, [`${kind}/${kind}_layout.json`]: layout }));
  };
  await writeStorageExport(request, withLayout('font', { 'ui/a.ttf': 'font' }), 'font');
  await writeStorageExport(request, withLayout('image', images), 'image');
  // The next generation finds its former files here when no layout file lists them.
  addToCodegenManifest(projectDir, [], backup.convertedPaths);
  return backup.finish();
}

test('former images go although their layout file is lost, and what the user put there stays', async () => {
  const projectDir = aTempFolder();
  await exportAnew(projectDir, { 'ui/old.png': 'old', 'ui/logo.png': 'logo' });
  writeFiles(projectDir, { [`${folder}/notes.txt`]: 'mine' });
  // Only the layout goes; the pictures themselves lie in ui/.
  rmSync(join(projectDir, folder, 'image'), { recursive: true });

  // No layout claims the pictures now, but the manifest still names them, so the export of the
  // font already counts both as leftovers. The export of the images comes after it and provides
  // logo.png again.
  await exportAnew(projectDir, { 'ui/logo.png': 'logo' });
  expect(await listFiles(projectDir, folder)).toEqual(
    [
      'font/font_layout.json',
      'image/image_layout.json',
      'notes.txt',
      'ui/a.ttf',
      'ui/logo.png',
    ].map((file) => `${folder}/${file}`),
  );
});

test('an export that no generation here has made is no edit by hand, but a later one is', async () => {
  const projectDir = aTempFolder();
  const logo = `${folder}/ui/logo.png`;
  writeFiles(projectDir, { [logo]: 'of a colleague' });
  expect((await exportAnew(projectDir, { 'ui/logo.png': 'logo' })).backedUpFiles).toEqual([]);

  // By now the manifest names the picture, so other content counts as an edit.
  writeFiles(projectDir, { [logo]: 'mine' });
  const { backedUpFiles, backupDir = '' } = await exportAnew(projectDir, { 'ui/logo.png': 'logo' });
  expect(backedUpFiles).toEqual([logo]);
  expect(readFileSync(join(projectDir, backupDir, logo), 'utf8')).toBe('mine');
});
