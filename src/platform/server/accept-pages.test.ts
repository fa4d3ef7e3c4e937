/*
 * Runs acceptPages with a real HTTP server, ws clients and a HostBridge, to check that messages it
 * cannot use do no harm and that a newer page replaces an older one. Each test gets its own server
 * from aServer and opens pages through the function that it returns. Both the server and the pages
 * are closed when the test finishes.
 */
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { expect, onTestFinished, test } from 'vitest';
import { WebSocket } from 'ws';
import { decodeMessage, encodeMessage } from '../../bridge/message-codec.ts';
import { replacedPageCode } from '../../bridge/messages.ts';
import { acceptPages } from './accept-pages.ts';
import { HostBridge } from './host-bridge.ts';
import type { Upgrade } from './page-server.ts';

test('a message that nobody understands leaves the connection as it is', async () => {
  const { openPage } = await aServer();
  const page = await openPage();

  for (const bytes of [[], [0xc1], [0xdf, 1], [0xc0], [7]]) page.send(Buffer.from(bytes));
  page.send(encodeMessage({ kind: 'request', id: 1, name: 'getVersion', args: [] }));

  // The socket delivers in order, so this answer shows that the host still listens after the odd
  // messages. The first ping is not due for a second.
  const [answer] = (await once(page, 'message')) as [Buffer];
  expect(decodeMessage(answer)).toEqual({ kind: 'answer', id: 1, answer: '1' });
});

test('a page learns that another one has taken its place', async () => {
  const { openPage } = await aServer();
  // Listens before the second page opens, as the close may arrive during that wait.
  const closed = once(await openPage(), 'close');
  const next = await openPage();
  const [code] = await closed;
  expect([code, next.readyState]).toEqual([replacedPageCode, WebSocket.OPEN]);
});

async function aServer() {
  const server = createServer().listen(0, '127.0.0.1');
  await once(server, 'listening');
  onTestFinished(() => void server.close());
  const bridge = new HostBridge({ write() {} });
  bridge.register({ getVersion: () => '1' } as never);
  const pages = { onUpgrade: (upgrade: Upgrade) => server.on('upgrade', upgrade) };
  acceptPages(pages as never, bridge, () => {});
  const openPage = async () => {
    const page = new WebSocket(`ws://127.0.0.1:${(server.address() as AddressInfo).port}`);
    onTestFinished(() => page.terminate());
    await once(page, 'open');
    return page;
  };
  return { openPage };
}
