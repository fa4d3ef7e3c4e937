/*
 * Runs single storage edits against stored fields and compares the patch that comes back. Each row
 * of the table holds a name, the stored fields, the edit and the expected patch.
 */
import { expect, test } from 'vitest';
import { applyVectorStorageEdit } from './vector-storage-edits.ts';

const media = [{ id: 'sd', name: 'SD card', letter: 'S', rootDir: '' }];
const onCard = { vectorSource: 'file', vectorMedia: 'sd', vectorPath: 'a.ttf' } as const;

test.each([
  [
    'a font goes to the first medium',
    {},
    { source: 'file' },
    { vectorSource: 'file', vectorMedia: 'sd' },
  ],
  [
    'a path that was typed before stays a full path',
    { vectorPath: '0:/a.ttf' },
    { source: 'file' },
    { vectorSource: 'file', vectorPath: '0:/a.ttf' },
  ],
  ['a font in the program has no path', onCard, { source: 'direct' }, {}],
  [
    'a path on one medium is kept on another',
    onCard,
    { media: 'b' },
    { vectorMedia: 'b', vectorPath: 'a.ttf' },
  ],
  ['a custom path starts anew', onCard, { media: undefined }, {}],
  ['an empty path is none', onCard, { path: '' }, {}],
] as const)('%s', (_, variant, edit, patch) => {
  // toEqual ignores undefined values: where {} is expected, the patch still has keys set to
  // undefined, and these clear the stored fields on merging.
  expect(applyVectorStorageEdit(variant, edit, media)).toEqual(patch);
});
