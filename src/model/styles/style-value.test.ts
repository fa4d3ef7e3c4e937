/*
 * Number() trims ' 7 ' and reads an empty text as 0; '50%' gives NaN, and a boolean is turned away
 * earlier.
 */
import { expect, test } from 'vitest';
import { mainStyleNumber } from './style-value.ts';

test('a number may be stored as text; anything else is no number', () => {
  const numbers = [7, ' 7 ', '', '50%', true].map((value) =>
    mainStyleNumber([{ property: 'x', value, part: 'main', state: 'default' }], 'x'),
  );
  expect(numbers).toEqual([7, 7, 0, undefined, undefined]);
});
