/*
 * Checks how DebuggingPipe cuts the stream into messages and matches answers to commands. Two
 * in-memory streams stand in for the browser, and the tests write to one and read from the other.
 */
import { PassThrough } from 'node:stream';
import { expect, test } from 'vitest';
import { DebuggingPipe } from './debugging-pipe.ts';

function aPipe() {
  const toBrowser = new PassThrough();
  const fromBrowser = new PassThrough();
  return { pipe: new DebuggingPipe(toBrowser, fromBrowser), toBrowser, fromBrowser };
}

test('answers find their commands, however the stream is cut into pieces', async () => {
  const { pipe, toBrowser, fromBrowser } = aPipe();
  const version = pipe.commands()('Browser.getVersion');
  const title = pipe.commands('page')('Runtime.evaluate', { expression: 'document.title' });
  const links: string[] = [];
  pipe.on('Page.windowOpen', ({ url }) => links.push(url));

  // Answer 2 comes before answer 1, with an event between them, so only the id can lead each to
  // its command.
  const answers = [
    { id: 2, error: { message: 'no page' } },
    { method: 'Page.windowOpen', params: { url: 'https://example.org/ü' } },
    { id: 1, result: { product: 'Chrome/1' } },
  ];
  const bytes = Buffer.from(answers.map((answer) => `${JSON.stringify(answer)}\0`).join(''));
  // The ü takes bytes 104 and 105, counted from 0, and a piece ends between them, as 105 is 15 ×
  // 7. The pipe must hold the first half until the rest arrives.
  for (let start = 0; start < bytes.length; start += 7) {
    fromBrowser.write(bytes.subarray(start, start + 7));
  }

  await expect(title).rejects.toThrow('no page');
  expect(await version).toEqual({ product: 'Chrome/1' });
  expect(links).toEqual(['https://example.org/ü']);
  expect(String(toBrowser.read())).toBe(
    '{"id":1,"method":"Browser.getVersion","params":{}}\0' +
      '{"id":2,"method":"Runtime.evaluate","params":{"expression":"document.title"},"sessionId":"page"}\0',
  );
});

test('nobody waits for a browser that has gone', async () => {
  const { pipe, fromBrowser } = aPipe();
  const browser = pipe.commands();
  const waiting = browser('Browser.getVersion');
  // Destroying emits 'close', which rejects the waiting command. The later one is refused before
  // anything is written.
  fromBrowser.destroy();
  await expect(waiting).rejects.toThrow('the browser has gone');
  await expect(browser('Browser.close')).rejects.toThrow('the browser has gone');
});
