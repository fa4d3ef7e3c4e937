/*
 * Checks when two vector variants count as the same setting, and that the settings of a bitmap
 * variant reset a vector one.
 */
import { expect, test } from 'vitest';
import type { TypographyVariant } from './typography.ts';
import { distinctVectorVariants, hasVectorFields, vectorRenderFields } from './vector-settings.ts';

const bitmap: TypographyVariant = { language: '', fontFile: 'a.ttf', size: 14 };
const vector: TypographyVariant = { ...bitmap, renderMode: 'vector', vectorSource: 'file' };

test('variants with the same vector settings count once, and empty is the same as absent', () => {
  // Size is not among the compared fields, so this one equals `vector`.
  const empty = { ...vector, size: 20, vectorPath: '', vectorFullFont: false };
  const other = { ...vector, vectorPath: 'a.ttf' };
  // Dropped before the comparison, since only the render mode makes a vector variant.
  const returned = { ...other, renderMode: undefined };
  expect(distinctVectorVariants([bitmap, vector, empty, other, returned])).toEqual([vector, other]);
});

test('the settings of a bitmap variant clear those of the variant they are merged into', () => {
  const settings = vectorRenderFields({ ...bitmap, vectorPath: 'kept.ttf' });
  expect(hasVectorFields(settings)).toBe(true);
  // toEqual ignores keys that hold undefined, so the cleared fields match a variant without them.
  expect({ ...vector, ...settings }).toEqual(bitmap);
});
