/*
 * Checks the order and the places in which findBrowser looks, with temporary folders that hold
 * empty files under the browsers' names.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { delimiter, dirname, join } from 'node:path';
import { expect, test } from 'vitest';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { findBrowser } from './find-browser.ts';

function aMachineWith(...programs: string[]): string {
  const folder = aTempFolder();
  for (const program of programs) {
    mkdirSync(dirname(join(folder, program)), { recursive: true });
    writeFileSync(join(folder, program), '');
  }
  return folder;
}

test('Chromium comes before Chrome, wherever on the search path they lie', () => {
  // Chrome lies in the earlier folder, so a search folder by folder would find it first. The names
  // have to be the outer loop.
  const folder = aMachineWith('first/google-chrome', 'second/chromium');
  const PATH = ['first', 'second'].map((name) => join(folder, name)).join(delimiter);
  expect(findBrowser({ PATH }, 'linux')).toBe(join(folder, 'second/chromium'));
});

test('Windows always has Edge', () => {
  const edge = 'Microsoft/Edge/Application/msedge.exe';
  const folder = aMachineWith(edge);
  expect(findBrowser({ 'ProgramFiles(x86)': folder }, 'win32')).toBe(join(folder, edge));
  // Without the folder variables there is no place to look.
  expect(findBrowser({}, 'win32')).toBeUndefined();
});

test("the user's own choice counts", () => {
  // The file needn't exist: the setting is returned without a look at the disk.
  expect(findBrowser({ TARNWICK_BROWSER: '/opt/my-browser', PATH: '/usr/bin' })).toBe(
    '/opt/my-browser',
  );
});
