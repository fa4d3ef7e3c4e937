/*
 * Pins down how a reset of some properties carries others along, and how a spin box writes its
 * number.
 */
import { expect, test } from 'vitest';
import { followDigitLimits, formatSpinboxValue, withDefaults } from './value-limits.ts';

test('a range that the digits allow to the full follows their number', () => {
  // -9999 is the full range of four digits and follows to -99; 500 is a bound of its own and
  // stays.
  const properties = { digit_count: 4, min: -9999, max: 500 };
  expect(followDigitLimits(properties, { ...properties, digit_count: 2 })).toEqual({
    digit_count: 2,
    min: -99,
    max: 500,
  });
});

test('back at its default range, a widget keeps its values within it', () => {
  // The new range pulls 150 down to 100 and -5 up to 0.
  const properties = { min: 0, max: 200, value: 150, left_value: -5, mode: 'RANGE' };
  expect(withDefaults('lv_slider', properties, { min: 0, max: 100 })).toEqual({
    min: 0,
    max: 100,
    value: 100,
    left_value: 0,
    mode: 'RANGE',
  });
});

test('a spin box that gets its digits back gets their range as well', () => {
  const properties = { digit_count: 2, min: -99, max: 99, value: 5 };
  expect(withDefaults('lv_spinbox', properties, { digit_count: 4 })).toEqual({
    digit_count: 4,
    min: -9999,
    max: 9999,
    value: 5,
  });
});

// A point after the last digit is left out, and NaN as the digit count still gives four digits.
test.each([
  [5, 4, 2, true, '+00.05'],
  [-9999, 4, 2, true, '-99.99'],
  [5, 4, 0, true, '+0005'],
  [5, 4, 4, false, '0005'],
  [7, NaN, 2, false, '00.07'],
])('%d with %d digits and the point after %d', (value, digits, separator, isSigned, text) => {
  expect(formatSpinboxValue(value, digits, separator, isSigned)).toBe(text);
});
