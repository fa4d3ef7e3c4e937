import { expect, test } from 'vitest';
import { PictureQueue } from './picture-queue.ts';

test('pictures are made one after the other, also after one that failed', async () => {
  const events: string[] = [];
  const queue = new PictureQueue<string>(64, (error) => events.push(String(error)));
  const make = (name: string) => async () => {
    events.push(`${name} begins`);
    await Promise.resolve();
    if (name === 'b') throw new Error('broken');
    events.push(`${name} ends`);
    return name;
  };
  const pictures = await Promise.all(
    ['a', 'b', 'c'].map((name) => queue.get(name, make(name), () => true)),
  );
  expect(pictures).toEqual(['a', undefined, 'c']);
  expect(events).toEqual(['a begins', 'a ends', 'b begins', 'Error: broken', 'c begins', 'c ends']);
});

test('only what nobody has asked for in a long time is made again', async () => {
  const made: string[] = [];
  const queue = new PictureQueue<string>(2, () => {});
  const get = (name: string) =>
    queue.get(
      name,
      async () => {
        made.push(name);
        return name;
      },
      () => true,
    );
  for (const name of ['a', 'b', 'a', 'c', 'a', 'b']) await get(name);
  expect(made).toEqual(['a', 'b', 'c', 'b']);
});

test('a picture that nobody waits for any more is left out, and made when it is wanted again', async () => {
  const queue = new PictureQueue<string>(64, () => {});
  const get = (name: string, isWanted: boolean) =>
    queue.get(
      name,
      async () => name,
      () => isWanted,
    );
  const pictures = [get('a', false), get('b', false), get('b', true)];
  expect(await Promise.all(pictures)).toEqual([undefined, 'b', 'b']);
  expect(await get('a', true)).toBe('a');
});
