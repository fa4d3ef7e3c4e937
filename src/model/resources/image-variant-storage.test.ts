/*
 * Runs the variant settings of an image through filling, editing, counting and duplicate search,
 * once for a file and once for an image at a virtual address. The steps build on each other: each
 * test passes the storage it just received into the next call, so the expectations depend on their
 * order.
 */
import { expect, test } from 'vitest';
import {
  countCustomVariants,
  fillVariantPaths,
  repeatedVariantPlaces,
  setImageVariantStorage,
} from './image-variant-storage.ts';

const variants = [{ variant: 'FIT_120X80' }, { variant: 'CENTER_64X64' }];
const file = { source: 'file', fileFormat: 'png' } as const;

test('the files of an image in several sizes lie beside its own', () => {
  const filled = fillVariantPaths('logo.png', file, variants, 'missing');
  expect(filled.variants).toEqual({
    FIT_120X80: { path: '0:/image/logo_fit_120x80.png' },
    CENTER_64X64: { path: '0:/image/logo_center_64x64.png' },
  });
  expect(countCustomVariants('logo.png', filled, variants)).toBe(0);

  const typed = setImageVariantStorage(filled, 'FIT_120X80', { path: ' ui/a.png ' });
  // Both variants have a path by now, so nothing is left to fill and the very same object comes
  // back.
  expect(fillVariantPaths('logo.png', typed, variants, 'missing')).toBe(typed);
  expect(countCustomVariants('logo.png', typed, variants)).toBe(1);
  expect(fillVariantPaths('logo.png', typed, variants, 'all')).toEqual(filled);
});

test('a size at an address has a macro, and none that is blank', () => {
  const virtual = { source: 'virtual', macro: 'BASE' } as const;
  const set = setImageVariantStorage(virtual, 'FIT_120X80', { macro: 'MINE' });
  expect(set).toEqual({ ...virtual, variants: { FIT_120X80: { macro: 'MINE' } } });
  // A blank macro removes the entry, and with the last entry the variants field goes too.
  expect(setImageVariantStorage(set, 'FIT_120X80', { macro: ' ' })).toEqual(virtual);
  // A path doesn't fit a virtual image, so the patch is ignored and the storage keeps its
  // identity.
  expect(setImageVariantStorage(set, 'FIT_120X80', { path: 'a.png' })).toBe(set);
  const shared = setImageVariantStorage(set, 'CENTER_64X64', { macro: 'MINE' });
  expect([...repeatedVariantPlaces(shared)]).toEqual(['MINE']);
});
