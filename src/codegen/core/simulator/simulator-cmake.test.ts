/*
 * Runs the patch for older build files on text with Windows line ends, and checks where the filter
 * lands and that a second run changes nothing.
 */
import { expect, test } from 'vitest';
import { excludeStorageExportFromCMake } from './simulator-cmake.ts';

test('an older build file stops compiling the files of storage media', () => {
  const older = [
    'file(GLOB_RECURSE UI_SOURCES',
    '    "${PROJECT_ROOT}/generated/*.c"',
    ')  ',
    'add_executable(simulator ${UI_SOURCES})',
    '',
  ].join('\r\n');
  // Had the filter kept a bare \n, its two lines would arrive here as one.
  const lines = excludeStorageExportFromCMake(older).split('\r\n');
  expect(lines.slice(2, 6)).toEqual([
    ')  ',
    '# generated/storage_export/ is copied to the storage medium / burn project, never compiled here',
    'list(FILTER UI_SOURCES EXCLUDE REGEX "/generated/storage_export/")',
    'add_executable(simulator ${UI_SOURCES})',
  ]);
  expect(excludeStorageExportFromCMake(lines.join('\r\n'))).toBe(lines.join('\r\n'));
});
