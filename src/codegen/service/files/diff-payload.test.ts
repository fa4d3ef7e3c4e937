import { expect, test } from 'vitest';
import { buildDiffPayload, countLineChanges } from './diff-payload.ts';

const created = (relativePath: string, length: number) => ({
  relativePath,
  path: relativePath,
  content: 'x'.repeat(length),
});

test('texts are sent as long as there is room, in the order of their paths', () => {
  const large = Array.from({ length: 10 }, (_, index) => created(`b${index}`, 299_000));
  const entries = buildDiffPayload([
    created('d', 9_000),
    created('c', 20_000),
    ...large,
    created('a', 300_001),
  ]);
  expect(entries).toHaveLength(13);
  expect(entries.filter((entry) => entry.omitted)).toEqual(
    ['a', 'c'].map((relativePath) => ({
      relativePath,
      status: 'created',
      oldContent: '',
      newContent: '',
      omitted: true,
    })),
  );
});

test('lines count by what they say, wherever they stand', () => {
  const file = {
    relativePath: 'a.c',
    path: 'a.c',
    old: Buffer.from('a\nb\na'),
    content: 'a\na\nc',
  };
  expect(countLineChanges(file)).toEqual({ relativePath: 'a.c', linesAdded: 1, linesRemoved: 1 });
});
