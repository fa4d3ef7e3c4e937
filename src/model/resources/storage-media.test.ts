/*
 * Covers new media, the checks on their letters and names, and the joining of root folder and
 * path.
 */
import { expect, test } from 'vitest';
import { newStorageMedium, storageFullPath, storageMediaIssues } from './storage-media.ts';

const medium = (id: string, letter: string, name = id) => ({ id, name, letter, rootDir: '' });

test('a new medium has a free id and a free letter', () => {
  // Numbering starts at the count plus one, here 3; media_3 is taken, so it moves on to 4.
  expect(newStorageMedium([medium('media_3', '0'), medium('media_1', '1')])).toEqual({
    id: 'media_4',
    name: 'Medium 4',
    letter: '2',
    rootDir: '',
  });
});

test('a letter that is no drive letter takes none away', () => {
  const media = [medium('a', 'S', ' '), medium('b', 'AB'), medium('c', 'AB'), medium('d', 'S')];
  // The second AB is invalid, not a duplicate. Letters are compared by case, so s passes beside S.
  expect(storageMediaIssues([...media, medium('e', 's')])).toEqual([
    { id: 'a', code: 'name-empty' },
    { id: 'b', code: 'letter-invalid' },
    { id: 'c', code: 'letter-invalid' },
    { id: 'd', code: 'letter-duplicate' },
  ]);
});

// The drive prefix goes only when a slash follows it, which is why a:b.bin keeps its colon.
test.each([
  ['ui', 'C:\\img\\a.bin', 'S:/ui/img/a.bin'],
  ['\\ui//img\\', ' /a.bin ', 'S:/ui/img/a.bin'],
  ['', 'a:b.bin', 'S:/a:b.bin'],
])('below %j the product finds %j as %s', (rootDir, path, fullPath) => {
  expect(storageFullPath({ ...medium('sd', 'S'), rootDir }, path)).toBe(fullPath);
});
