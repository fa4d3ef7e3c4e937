/*
 * Covers the lenient lookup that falls back to the recommended version, the strict one that
 * returns undefined, and the choice of a colour depth.
 */
import { expect, test } from 'vitest';
import { findVersionId, fitColorDepth, isSameLvglProfile, resolveLvglVersion } from './versions.ts';

// Ids are compared exactly, so even a capital V leads to the fallback.
test('an id that no version has means the recommended version', () => {
  const ids = [undefined, '', 'v9.6', 'V9.6.0', 'v9.6.0'];
  expect(ids.map((id) => resolveLvglVersion(id).id)).toEqual([
    'v8.3.11',
    'v8.3.11',
    'v8.3.11',
    'v8.3.11',
    'v9.6.0',
  ]);
  expect(isSameLvglProfile('', 'v8.3.11')).toBe(true);
  expect(isSameLvglProfile('', 'v9.6.0')).toBe(false);
});

// Only outer white space and a single leading v are dropped, so `vv9.6.0` finds nothing.
test('a version may be written in another way, but not mean several', () => {
  const written = ['9.6.0', ' V9.6.0', 'v8.3.11', '9.6', 'vv9.6.0', ''];
  const ids = ['v9.6.0', 'v9.6.0', 'v8.3.11', undefined, undefined, undefined];
  expect(written.map(findVersionId)).toEqual(ids);
});

test.each([
  [8, 'v8.3.11', 8],
  [24, 'v8.3.11', 16],
  [24, 'v9.6.0', 24],
  [1, 'v9.6.0', 16],
])('a colour depth of %i becomes in %s %i', (depth, version, fitted) => {
  expect(fitColorDepth(depth, version)).toBe(fitted);
});
