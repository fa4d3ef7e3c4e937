/*
 * Runs the font listing on a temporary folder holding a real font, a broken one, a collection and
 * a stray file, then checks which platforms get font folders.
 */
import { copyFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { writeFiles } from '../../testing/write-files.ts';
import { packagedFile } from './font-files.ts';
import { listSystemFonts, systemFontFolders } from './system-fonts.ts';

test('system fonts are listed by name, also those that have none', async () => {
  const folder = aTempFolder();
  const montserrat = '@expo-google-fonts/montserrat/500Medium/Montserrat_500Medium.ttf';
  // `read.me` must vanish for its extension, while `Zeta.TTC` stays although its extension is in
  // capitals. `alpha.otf` holds no readable names, so it goes by its file name.
  writeFiles(folder, { 'Zeta.TTC': '', 'alpha.otf': 'broken', 'read.me': '' });
  copyFileSync(packagedFile(montserrat), join(folder, 'x.ttf'));
  // The folder that doesn't exist must add nothing, and must not fail the listing of the other.
  const fonts = await listSystemFonts([join(folder, 'missing'), folder]);
  expect(
    fonts.map(({ familyName, fileName, unsupported }) => [familyName, fileName, unsupported]),
  ).toEqual([
    ['alpha', 'alpha.otf', false],
    ['Montserrat Medium', 'x.ttf', false],
    ['Zeta', 'Zeta.TTC', true],
  ]);
});

test('only Windows has folders of fonts that can be imported', () => {
  // Both variables are set for both platforms, so only the platform can make the difference.
  const env = { WINDIR: 'W', LOCALAPPDATA: 'L' };
  expect(systemFontFolders(env, { platform: 'win32' })).toHaveLength(2);
  expect(systemFontFolders(env, { platform: 'linux' })).toEqual([]);
});
