import { expect, test } from 'vitest';
import { projectDirOf, projectTitle } from './project-paths.ts';

test.each([
  ['C:\\work\\demo\\demo.kzlvgl', 'C:/work/demo'],
  ['\\\\server\\share\\demo\\demo.kzlvgl', '//server/share/demo'],
  ['D:\\demo.kzlvgl', 'D:/'],
  ['/demo.kzlvgl', '/'],
  ['/work/a\\b/demo.kzlvgl', '/work/a\\b'],
])('the project file %s lies in %s', (file, folder) => {
  expect(projectDirOf(file)).toBe(folder);
});

test('a project is shown with the name of its file only when that is another one', () => {
  expect(projectTitle('Demo', 'C:\\work\\demo.kzlvgl')).toBe('Demo');
  expect(projectTitle('Demo', '/work/demo2.kzlvgl')).toBe('Demo (demo2)');
});
