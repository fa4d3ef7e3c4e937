/*
 * Checks which value PageCache drops at its limit, and how it handles shared and failing requests.
 */
import { expect, test } from 'vitest';
import { PageCache } from './page-cache.ts';

test('the oldest value makes room, and a later failure takes a value away', async () => {
  const files = new Map([
    ['a', 1],
    ['b', 2],
    ['c', 3],
  ]);
  const cache = new PageCache(async (key) => files.get(key), 2);
  // The second load of 'a' puts it behind 'b' again, so with a limit of 2 'c' pushes out 'b'.
  for (const key of ['a', 'b', 'a', 'c']) await cache.load(key);
  expect(['a', 'b', 'c'].map((key) => cache.peek(key))).toEqual([1, undefined, 3]);
  files.delete('a');
  expect(await cache.load('a')).toBeUndefined();
  expect(cache.peek('a')).toBeUndefined();
});

test('views that ask at the same time share a request, and a broken one is only a missing value', async () => {
  let requests = 0;
  const cache = new PageCache<string>(async () => {
    requests++;
    throw new Error('no host');
  });
  // Both calls run before anything is awaited, so the second still finds the first one's request.
  const answers = Promise.all([cache.load('a'), cache.load('a')]);
  expect(cache.isLoading).toBe(true);
  expect(await answers).toEqual([undefined, undefined]);
  expect([requests, cache.isLoading]).toEqual([1, false]);
});
