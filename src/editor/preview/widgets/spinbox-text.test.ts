/*
 * Checks the text of a spinbox and which letter its cursor is on.
 */
import { expect, test } from 'vitest';
import { spinboxCursor, spinboxText } from './spinbox-text.ts';

// Zeros fill up to the digit count, surplus digits fall off the end, and the sign goes when `min`
// is 0.
test.each([
  [{ value: -7 }, '-00.07'],
  [{ value: 0 }, '+00.00'],
  [{ min: 0, value: 12345, separatorPosition: 0 }, '1234'],
  [{ min: 0, max: 300, value: 400, separatorPosition: 1 }, '0.300'],
  [{ value: 5, digitCount: 2, separatorPosition: 2 }, '+05'],
])('a spinbox with %j shows %s', (fields, text) => {
  const spinbox = { min: -9999, max: 99999, digitCount: 4, separatorPosition: 2, ...fields };
  expect(spinboxText(spinbox)).toBe(text);
});

// The cursor skips the point, and a step too large for the text stops at the first letter.
test.each([
  ['+12.34', 1, 5],
  ['+12.34', 100, 2],
  ['1234', 10, 2],
  ['12', 1000, 0],
])('in %s, a step of %i puts the cursor on letter %i', (text, step, cursor) => {
  expect(spinboxCursor(text, step)).toBe(cursor);
});
