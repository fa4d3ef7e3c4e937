import { expect, test } from 'vitest';
import { nextSort, type ResourceSort, shownFiles } from './resource-order.ts';

const files = [
  ['b.png', 30],
  ['a10.png', 10],
  ['A2.png', 20],
].map(([name, sizeBytes]) => ({
  name: String(name),
  relativePath: `icons/${name}`,
  absolutePath: '',
  sizeBytes: Number(sizeBytes),
  mtimeMs: 0,
}));

test.each<[string, ResourceSort | undefined, readonly string[]]>([
  ['', undefined, ['b.png', 'a10.png', 'A2.png']],
  ['', { column: 'name', direction: 'asc' }, ['A2.png', 'a10.png', 'b.png']],
  ['', { column: 'size', direction: 'desc' }, ['b.png', 'A2.png', 'a10.png']],
  ['', { column: 'used', direction: 'asc' }, ['b.png', 'A2.png', 'a10.png']],
  ['ICONS/A', undefined, ['a10.png', 'A2.png']],
])('with the filter "%s" and the sort %j', (filter, sort, names) => {
  const shown = shownFiles(files, {
    filter,
    sort,
    nameOf: ({ name }) => name,
    isUsed: ({ name }) => name === 'a10.png',
  });
  expect(shown.map(({ name }) => name)).toEqual(names);
});

test('a third click on the head of a column ends the sorting', () => {
  const first = nextSort({ column: 'size', direction: 'desc' }, 'name');
  const second = nextSort(first, 'name');
  expect([first, second, nextSort(second, 'name')]).toEqual([
    { column: 'name', direction: 'asc' },
    { column: 'name', direction: 'desc' },
    undefined,
  ]);
});
