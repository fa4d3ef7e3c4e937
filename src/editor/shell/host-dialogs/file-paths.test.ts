/*
 * Checks how host paths are joined, split, resolved and completed, with Windows and POSIX forms
 * side by side. These are functions from strings to strings, so the tests need no host and no real
 * folder.
 */
import { expect, test } from 'vitest';
import { joinPath, resolvePath, splitPath, withExtension } from './file-paths.ts';

test('paths keep the form of the machine that they are from', () => {
  expect([joinPath('C:\\', 'a.zip'), joinPath('C:\\demo', 'a.zip')]).toEqual([
    'C:\\a.zip',
    'C:\\demo\\a.zip',
  ]);
  expect([joinPath('/', 'a.zip'), joinPath('/demo', 'a.zip')]).toEqual(['/a.zip', '/demo/a.zip']);
  // The folder keeps its closing separator, so that folder and name put together give the path
  // back.
  expect(splitPath('C:\\demo\\a.zip')).toEqual({ folder: 'C:\\demo\\', name: 'a.zip' });
  expect(splitPath('a.zip')).toEqual({ folder: '', name: 'a.zip' });
});

test('a typed path counts as it is when it is whole, else from the open folder on', () => {
  expect(resolvePath('/demo', 'sub/a.zip')).toBe('/demo/sub/a.zip');
  expect(resolvePath('/demo', '/tmp/a.zip')).toBe('/tmp/a.zip');
  expect(resolvePath('C:\\demo', 'D:\\a.zip')).toBe('D:\\a.zip');
  expect(resolvePath('C:\\demo', '"D:\\a b.zip"')).toBe('D:\\a b.zip');
});

test('a file name gets the extension that it lacks', () => {
  const projects = { name: 'Project', extensions: ['kzlvgl'] };
  expect(withExtension('demo.v2', projects)).toBe('demo.v2.kzlvgl');
  // Extensions are compared without regard to case, so nothing is appended and the typed letters
  // stay.
  expect(withExtension('Demo.KZLVGL', projects)).toBe('Demo.KZLVGL');
  expect(withExtension('notes', { name: 'All', extensions: ['*'] })).toBe('notes');
});
