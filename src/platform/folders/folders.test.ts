/*
 * Checks which places createFolders chooses and what rights makeUserData gives to the data folder.
 * Platform and home are passed in, so the rules of Linux and Windows can both be tested on one
 * system. Folders whose existence decides a choice are made on the real disk, in a new home for
 * each test.
 */
import { mkdirSync, statSync, writeFileSync } from 'node:fs';
import { join, normalize } from 'node:path';
import { expect, test } from 'vitest';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { createFolders, makeUserData } from './folders.ts';

test('without settings everything lies where the system expects it', () => {
  const home = aTempFolder();
  const app = join(home, 'app');
  const ofLinux = createFolders({}, app, { platform: 'linux', home });
  // Nothing exists in this home yet: external falls back to the user data, desktop and documents
  // to the home itself.
  expect(ofLinux).toEqual({
    application: app,
    isDevRun: false,
    userData: join(home, '.local/share/tarnwick'),
    shipped: join(app, 'shipped'),
    external: join(home, '.local/share/tarnwick/external'),
    desktop: home,
    documents: home,
  });
  const ofWindows = createFolders({ APPDATA: join(home, 'Roaming') }, app, {
    platform: 'win32',
    home,
  });
  expect(ofWindows.userData).toBe(join(home, 'Roaming/tarnwick'));
});

test('shipped libraries come before those in the user data, a setting before both', () => {
  const home = aTempFolder();
  const shipped = join(home, 'app/shipped/external');
  mkdirSync(shipped, { recursive: true });
  const externalWith = (env: Record<string, string>) =>
    createFolders(env, join(home, 'app'), { platform: 'linux', home }).external;

  expect(externalWith({})).toBe(shipped);
  // The folder from the setting is taken although it doesn't exist; only the shipped one is looked
  // for on the disk.
  expect(externalWith({ TARNWICK_EXTERNAL: join(home, 'mine') })).toBe(join(home, 'mine'));
});

test("the desktop is found under its name in the user's language", () => {
  const home = aTempFolder();
  mkdirSync(join(home, 'Schreibtisch'));
  mkdirSync(join(home, 'Documents'));
  mkdirSync(join(home, '.config'));
  // The entry for documents names a folder that isn't there, so the plain "Documents" is taken
  // instead.
  writeFileSync(
    join(home, '.config/user-dirs.dirs'),
    '# by xdg-user-dirs\nXDG_DESKTOP_DIR="$HOME/Schreibtisch"\nXDG_DOCUMENTS_DIR="$HOME/Gone"\n',
  );
  const { desktop, documents } = createFolders({}, home, { platform: 'linux', home });
  expect([desktop, documents].map(normalize)).toEqual([
    join(home, 'Schreibtisch'),
    join(home, 'Documents'),
  ]);
});

// Windows keeps others out of a user's folders by itself.
const testOfRights = test.skipIf(process.platform === 'win32');

testOfRights('nobody else looks into the data folder, also when it was there before', () => {
  const folder = aTempFolder();
  // Making a folder that exists leaves its rights alone, so 0o755 becomes 0o700 only through the
  // separate chmod.
  mkdirSync(join(folder, 'old'), { mode: 0o755 });
  for (const name of ['old', 'new/data']) {
    const userData = join(folder, name);
    makeUserData({ userData });
    // The mode also holds the type of the file; the mask leaves just the rights.
    expect(statSync(userData).mode & 0o777).toBe(0o700);
  }
});
