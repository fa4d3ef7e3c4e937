import { expect, test } from 'vitest';
import { openAfterRemoval } from './open-entry.ts';

test('the window of a list entry stays with it while others are removed', () => {
  const openAfter = (removed: number) => openAfterRemoval(2, removed);
  expect([0, 1, 2, 3].map(openAfter)).toEqual([1, 1, undefined, 2]);
});
