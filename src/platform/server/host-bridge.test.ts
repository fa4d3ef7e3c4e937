/*
 * Checks HostBridge against the real PageBridge, with no socket between them. aHost builds the
 * host with a log kept in an array, and its openPage connects a page whose messages go through the
 * codec in both directions. The tests call the page's published operations and then look at the
 * answers, at what the handlers received or at the log.
 */
import { expect, test } from 'vitest';
import { apiOperations, type HostHandlers } from '../../bridge/api.ts';
import { decodeMessage, encodeMessage } from '../../bridge/message-codec.ts';
import type { HostMessage } from '../../bridge/messages.ts';
import { PageBridge } from '../../bridge/page-bridge.ts';
import type { AppLogEntry } from '../log/log-line.ts';
import { HostBridge, type PageCall } from './host-bridge.ts';

function aHost(handlers: Partial<HostHandlers> = {}) {
  const log: AppLogEntry[] = [];
  const host = new HostBridge({ write: (entry) => log.push(entry) });
  host.register(handlers as HostHandlers);

  /** Connected as over the real socket: both ends only see bytes. */
  const openPage = () => {
    // Names bridge before it exists, which works because nothing is sent until the next line has
    // run.
    const page = { send: (message: HostMessage) => bridge.receive(pass(message)) };
    const bridge = new PageBridge((message) => void host.receive(pass(message as PageCall), page));
    host.connect(page);
    return { ...bridge.publish(apiOperations), leave: () => host.disconnect(page) };
  };
  return { host, log, openPage };
}

/**
 * Neither end gets the other's objects, so a value that the codec loses or changes shows up in the
 * tests.
 */
const pass = <Message>(message: Message) => decodeMessage(encodeMessage(message)) as Message;

test('bytes and fields without a value arrive as they were sent', async () => {
  const received: unknown[] = [];
  const frame = { success: true, width: 1, height: 1, buffer: new Uint8Array([0, 128, 255]) };
  const { openPage } = aHost({
    getLvglFrame: () => frame as never,
    saveProject(...args) {
      received.push(args);
      return { success: true };
    },
  });
  const page = openPage();

  const answer = (await page.getLvglFrame()) as typeof frame;
  expect([...answer.buffer]).toEqual([0, 128, 255]);

  await page.saveProject({ board: undefined } as never, '/demo.kzlvgl');
  // The strict comparison is needed: toEqual would also accept an argument whose board field had
  // been dropped.
  expect(received).toStrictEqual([[{ board: undefined }, '/demo.kzlvgl']]);
});

test('a field can have any name', () => {
  // JSON.parse makes __proto__ a field like the others, whereas a plain assignment would set the
  // prototype and lose it. The 1 comes first in the expected text because JavaScript lists integer
  // keys before other names.
  const text = '{"entries":[{"values":{"__proto__":"Ja","constructor":"Nein","1":null}}]}';
  expect(JSON.stringify(pass(JSON.parse(text)))).toBe(
    '{"entries":[{"values":{"1":null,"__proto__":"Ja","constructor":"Nein"}}]}',
  );
});

test('what a handler throws rejects the request and is written down', async () => {
  const { openPage, log } = aHost({
    openHelp() {
      throw new Error('no manual');
    },
  });
  await expect(openPage().openHelp('manual.pdf')).rejects.toThrow('no manual');
  expect(log).toMatchObject([{ level: 'error', message: 'openHelp failed: no manual' }]);
});

test('a service that is not there says so', async () => {
  const { openPage } = aHost();
  expect(await openPage().videoList({} as never)).toEqual({
    success: false,
    error: 'not available: videoList',
  });
});

test('events reach the page that came last, and late answers the one that asked', async () => {
  let finishFirst = () => {};
  const first = new Promise<string>((resolve) => {
    finishFirst = () => resolve('first');
  });
  // The old page must ask first: it takes the pending promise, and the reloaded page takes
  // 'second'.
  const answers = [first, 'second'];
  const { host, openPage } = aHost({ getVersion: () => answers.shift() ?? 'none' });
  const heard: string[] = [];
  let pagesGone = 0;
  host.onPageGone(() => pagesGone++);

  const old = openPage();
  old.onOpenFile((path) => heard.push(`old: ${path}`));
  const oldVersion = old.getVersion();
  const reloaded = openPage();
  reloaded.onOpenFile((path) => heard.push(`reloaded: ${path}`));

  // Both pages count their requests from one.
  expect(await reloaded.getVersion()).toBe('second');
  finishFirst();
  expect(await oldVersion).toBe('first');

  host.emit('onOpenFile', '/demo.kzlvgl');
  // The old page was already disconnected when the new one connected, so leaving now changes
  // nothing: the count stays at 1 and the host keeps its page.
  old.leave();
  expect(heard).toEqual(['reloaded: /demo.kzlvgl']);
  expect([pagesGone, host.hasPage]).toEqual([1, true]);
});
