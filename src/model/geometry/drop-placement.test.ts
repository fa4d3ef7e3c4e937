/*
 * Checks how the pointer's height within a tree row chooses the drop's place.
 */
import { expect, test } from 'vitest';
import { dropPlacement } from './drop-placement.ts';

test('the middle of a container row drops inside, other rows only before or after', () => {
  const row = { top: 100, height: 20 };
  const places = (isContainer: boolean) =>
    [105, 108, 112, 115].map((y) => dropPlacement(isContainer, row, y));
  // The shares of the row are 0.25, 0.4, 0.6 and 0.75; only those between 0.3 and 0.7 go inside.
  expect(places(true)).toEqual(['before', 'inside', 'inside', 'after']);
  expect(places(false)).toEqual(['before', 'before', 'after', 'after']);
  expect(dropPlacement(true, { top: 100, height: 0 }, 500)).toBe('inside');
});
