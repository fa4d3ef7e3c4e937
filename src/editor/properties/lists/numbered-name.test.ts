import { expect, test } from 'vitest';
import { numberedName } from './numbered-name.ts';

test('a new entry is named after its place, or after the next free number', () => {
  expect(numberedName('tab_', 3, ['tab_1', 'tab_2'])).toBe('tab_3');
  expect(numberedName('tab_', 3, ['tab_1', 'tab_3'])).toBe('tab_4');
});
