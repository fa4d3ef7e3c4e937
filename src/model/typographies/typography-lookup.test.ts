/*
 * Pins which bucket each typography lands in, and which variants count as other users of a font
 * file.
 */
import { expect, test } from 'vitest';
import { findVariantsUsingFont, groupTypographies } from './typography-lookup.ts';

test('typographies of a removed group are listed without one', () => {
  const [title, text, old] = [
    { id: 'Title', group: 'Heads', variants: [] },
    { id: 'Text', variants: [] },
    { id: 'Old', group: 'Removed', variants: [] },
  ];
  // Buckets follow the order of the names, not that of the typographies, and an empty group keeps
  // its bucket.
  expect(groupTypographies([title, text, old], ['Empty', 'Heads'])).toEqual([
    { name: 'Empty', items: [] },
    { name: 'Heads', items: [title] },
    { items: [text, old] },
  ]);
});

test('other variants of the same typography may use the same font', () => {
  const base = { language: '', fontFile: 'a.ttf', size: 14 };
  const german = { ...base, language: 'de' };
  const typographies = [
    { id: 'Title', variants: [base, german] },
    { id: 'Text', variants: [{ ...base, fontFile: 'b.ttf' }, german] },
  ];
  // A variant is left out only if id and language both match, so the German one of Text stays.
  expect(findVariantsUsingFont(typographies, 'a.ttf', { id: 'Title', language: 'de' })).toEqual([
    { typographyId: 'Title', variant: base },
    { typographyId: 'Text', variant: german },
  ]);
});
