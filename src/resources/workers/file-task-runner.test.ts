/*
 * Checks when a file task runs again and when a kept answer serves, first through the runner with
 * real files, then on the cache alone.
 */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { answerCache } from './answer-cache.ts';
import { fileTaskRunner } from './file-task-runner.ts';
import type { SourceFile } from './file-tasks.ts';

test('a task runs again only for another content or request', async () => {
  const path = join(aTempFolder(), 'a.txt');
  const done: string[] = [];
  const repeat = ({ bytes }: SourceFile, times: number) =>
    Buffer.from(bytes).toString().repeat(times);
  const run = fileTaskRunner<{ repeat: typeof repeat }>(async ({ file, request }) => {
    const answer = repeat(file, Number(request));
    done.push(answer);
    return answer;
  });

  // The file doesn't exist yet and counts as empty, but the task still runs, hence the empty text
  // in `done`.
  expect(await run('repeat', path, 2)).toBe('');
  writeFileSync(path, 'a');
  // The second call finds the promise of the first under the same key, so 'aa' is made once for
  // both.
  expect(await Promise.all([run('repeat', path, 2), run('repeat', path, 2)])).toEqual(['aa', 'aa']);
  writeFileSync(path, 'b');
  await run('repeat', path, 2);
  await run('repeat', path, 3);
  expect(done).toEqual(['', 'aa', 'bb', 'bbb']);
});

test('answers that nobody has asked for lately make room', async () => {
  const remember = answerCache(10);
  const made: string[] = [];
  const ask = (key: string) =>
    remember(key, async () => {
      made.push(key);
      return { data: new Uint8Array(3), name: key };
    });
  // Each answer counts 4 bytes, 3 of data and 1 of name, so two fit into 10. Asking for 'a' again
  // makes 'b' the oldest, and 'c' pushes it out. The last 'b' then pushes out 'c'.
  for (const key of ['a', 'b', 'a', 'c', 'a', 'b']) await ask(key);
  expect(made).toEqual(['a', 'b', 'c', 'b']);
});

test('what has failed is tried again', async () => {
  const remember = answerCache(10);
  await expect(remember('a', () => Promise.reject(new Error('no memory')))).rejects.toThrow();
  expect(await remember('a', async () => 1)).toBe(1);
});
