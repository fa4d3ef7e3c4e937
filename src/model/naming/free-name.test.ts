import { expect, test } from 'vitest';
import { numberedName } from './free-name.ts';

test('a new entry is named after its place, or after the next free number', () => {
  const nameOfThird = (names: readonly string[]) =>
    numberedName('tab_', (name) => names.includes(name), 3);
  expect(nameOfThird(['tab_1', 'tab_2'])).toBe('tab_3');
  expect(nameOfThird(['tab_1', 'tab_3'])).toBe('tab_4');
});
