import { expect, test } from 'vitest';
import { defaultListItems, listItemsOrDefault, normalizeListItems } from './list-items.ts';

test('plain texts and unknown types read as text items', () => {
  expect(normalizeListItems(['One', { type: 'video', text: 'Two' }, { type: 'image' }])).toEqual([
    { type: 'text', text: 'One' },
    { type: 'text', text: 'Two' },
    { type: 'image', text: '' },
  ]);
});

test('a list without items shows the default ones', () => {
  expect(listItemsOrDefault([])).toBe(defaultListItems);
  expect(listItemsOrDefault(undefined)).toBe(defaultListItems);
});
