import { expect, test } from 'vitest';
import { projectDirOf } from './project-paths.ts';

test.each([
  ['C:\\work\\demo\\demo.kzlvgl', 'C:/work/demo'],
  ['\\\\server\\share\\demo\\demo.kzlvgl', '//server/share/demo'],
  ['D:\\demo.kzlvgl', 'D:/'],
  ['/demo.kzlvgl', '/'],
])('the project file %s lies in %s', (file, folder) => {
  expect(projectDirOf(file)).toBe(folder);
});
