import { expect, test } from 'vitest';
import { clamp, keepTypedText, readNumber, tidyNumericText } from './numeric-text.ts';

test.each([
  ['0012', {}, '12'],
  ['-007', {}, '-7'],
  ['0', {}, '0'],
  ['0.25', {}, '0.25'],
  ['-5', { min: 0 }, '5'],
  ['-5', { min: -10 }, '-5'],
])('typing %s within %o shows %s', (typed, range, shown) => {
  expect(tidyNumericText(typed, range)).toBe(shown);
});

test('unfinished text is no number, though JavaScript reads a blank as 0', () => {
  expect(['', ' ', '-', '1e', '1e999', '-1.5'].map(readNumber)).toEqual([
    undefined,
    undefined,
    undefined,
    undefined,
    undefined,
    -1.5,
  ]);
});

test('of contradicting bounds the upper one counts', () => {
  expect(clamp(5, { min: 10, max: 3 })).toBe(3);
});

test('while the user types, only a text that means another number is replaced', () => {
  expect(keepTypedText('1.50', 1.5)).toBe('1.50');
  expect(keepTypedText('-', 7)).toBe('-');
  expect(keepTypedText('150', 100)).toBe('100');
});
