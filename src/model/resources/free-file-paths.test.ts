/*
 * Checks which file paths get a number when several images are stored in one edit: derived ones
 * that clash do, typed or absent ones don't.
 */
import { expect, test } from 'vitest';
import { withFreeFilePaths } from './free-file-paths.ts';
import { defaultImageSettings, type ImageStorage } from './image-settings.ts';
import { applyImageStorageEdit } from './image-storage-edits.ts';

const media = [{ id: 'sd', name: 'SD card', letter: 'S', rootDir: '' }];

const asFile = (image: string) =>
  applyImageStorageEdit(undefined, image, { source: 'file' }, media);

test('images of the same name in different folders get files of their own', () => {
  const typed: ImageStorage = { source: 'file', fileFormat: 'png', media: 'sd', path: 'own.png' };
  // logo.png is not among the changes, so its file is taken from the start. Case is ignored:
  // a/Logo.png moves on to Logo_2.png, and b/logo.png then finds both names taken and gets
  // logo_3.png.
  const settings = { 'logo.png': { ...defaultImageSettings, storage: asFile('logo.png') } };
  const changes = [
    ...['a/Logo.png', 'b/logo.png', 'a/ok.png'].map((path) => ({ path, storage: asFile(path) })),
    ...['c.png', 'd.png'].map((path) => ({ path, storage: typed })),
    { path: 'e.png', storage: undefined },
  ];
  const planned = withFreeFilePaths(changes, settings);
  expect(planned.map(({ storage }) => storage?.path)).toEqual([
    'Logo_2.png',
    'logo_3.png',
    'ok.png',
    'own.png',
    'own.png',
    undefined,
  ]);
});
