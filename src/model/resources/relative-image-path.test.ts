/*
 * Checks that backslashes, a leading "./" and everything up to assets/images, in whatever case,
 * are removed, and that an empty path stays empty.
 */
import { expect, test } from 'vitest';
import { relativeImagePath } from './relative-image-path.ts';

test.each([
  ['icons/ok.png', 'icons/ok.png'],
  ['./logo.png', 'logo.png'],
  ['D:\\work\\demo\\Assets\\Images\\bg\\sky.png', 'bg/sky.png'],
  ['', ''],
])('%s is looked up as %s', (text, path) => {
  expect(relativeImagePath(text)).toBe(path);
});
