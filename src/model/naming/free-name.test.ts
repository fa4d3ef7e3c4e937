/*
 * Checks where the search for a free number starts and where that number is put in a path.
 */
import { expect, test } from 'vitest';
import { numberedFilePath, numberedName } from './free-name.ts';

// The search begins at 3, so in the second list the unused tab_2 is passed over and tab_4 is
// taken.
test('a new entry is named after its place, or after the next free number', () => {
  const nameOfThird = (names: readonly string[]) =>
    numberedName('tab_', (name) => names.includes(name), 3);
  expect(nameOfThird(['tab_1', 'tab_2'])).toBe('tab_3');
  expect(nameOfThird(['tab_1', 'tab_3'])).toBe('tab_4');
});

test('the number of a file stands before its extension', () => {
  const paths = ['icons.old/logo.png', 'icons.old/logo', 'a.tar.gz', 'icons/.png', '.png'];
  expect(paths.map((path) => numberedFilePath(path, 2))).toEqual([
    'icons.old/logo_2.png',
    'icons.old/logo_2',
    'a.tar_2.gz',
    'icons/.png_2',
    '.png_2',
  ]);
});
