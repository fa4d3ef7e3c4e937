/*
 * Checks that a missing Default typography is added in front in a new list, while a list that has
 * it comes back as the same array.
 */
import { expect, test } from 'vitest';
import { newDefaultTypography, withDefaultTypography } from './default-typography.ts';

test('the Default typography is put in front, but stays where it stands', () => {
  const title = { id: 'Title', variants: [] };
  expect(withDefaultTypography([title])).toEqual([newDefaultTypography(), title]);
  const complete = [title, newDefaultTypography()];
  expect(withDefaultTypography(complete)).toBe(complete);
});
