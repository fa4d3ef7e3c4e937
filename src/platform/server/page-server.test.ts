/*
 * Checks the page server from outside, through HTTP requests, WebSocket handshakes and raw
 * sockets. aServer starts one on a temporary folder, fetchPage makes a single request, openPage
 * trades a ticket address for the cookie and then loads the page with it, and connect reports how
 * a handshake ended. Tests that need a certain start prepare the folder themselves and hand it to
 * several servers in turn, since the pages and the remembered port come from there.
 */
import { once } from 'node:events';
import { mkdirSync, writeFileSync } from 'node:fs';
import { createServer, get, type IncomingMessage } from 'node:http';
import { type AddressInfo, connect as connectSocket } from 'node:net';
import { join } from 'node:path';
import { text } from 'node:stream/consumers';
import { expect, test } from 'vitest';
import { WebSocket, WebSocketServer } from 'ws';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { writeFiles } from '../../testing/write-files.ts';
import { type PageServer, startPageServer } from './page-server.ts';

async function aServer(folder = aTempFolder(), kept = {}): Promise<PageServer> {
  for (const name of ['page', 'splash']) {
    mkdirSync(join(folder, name), { recursive: true });
    writeFileSync(join(folder, name, 'index.html'), name);
  }
  const server = await startPageServer({
    pageDir: join(folder, 'page'),
    // Put into the page as it is, this value would end the script element around it too early.
    pageStorage: async () => ({ note: '</script>', ...kept }),
    splashDir: join(folder, 'splash'),
    portFile: join(folder, 'port'),
  });
  const sockets = new WebSocketServer({ noServer: true });
  server.onUpgrade((...connection) =>
    sockets.handleUpgrade(...connection, (socket) => socket.send('welcome')),
  );
  return server;
}

async function fetchPage(address: string, headers: Record<string, string> = {}) {
  // The get of node:http does not follow redirects, so the location and cookie of the first
  // response can be seen.
  const [response] = (await once(get(address, { headers }), 'response')) as [IncomingMessage];
  const { location, 'set-cookie': [cookie] = [] } = response.headers;
  return { status: response.statusCode, location, cookie, body: await text(response) };
}

/** Goes where the address leads, as a browser does. */
async function openPage(address: string) {
  const { location = '', cookie: given = '' } = await fetchPage(address);
  // The header starts with the cookie's name and value, which are all that a browser sends back;
  // the rest are its limits.
  const [cookie = '', ...limits] = given.split('; ');
  const root = new URL(location, address).href;
  const { status, body } = await fetchPage(root, { cookie });
  return { root, cookie, limits, status, body };
}

async function connect(port: number, headers: Record<string, string>): Promise<string> {
  const socket = new WebSocket(`ws://127.0.0.1:${port}`, { headers });
  // An error event that has no listener is thrown.
  socket.on('error', () => {});
  return new Promise((resolve) => {
    socket.on('message', (data) => resolve(String(data)));
    socket.on('unexpected-response', (_, { statusCode }) => resolve(`refused with ${statusCode}`));
  });
}

test('a ticket leads to the page once, and its cookie from then on', async () => {
  const server = await aServer();
  const address = server.newPageAddress();

  const page = await openPage(address);
  expect(page.status).toBe(200);
  expect(page.body).toMatch(
    /^page<script .*id="kept-storage">{"note":"\\u003c\/script>"}<\/script>$/,
  );
  // Servers on other ports see what has no path.
  expect(page.limits).toEqual([`Path=${new URL(page.root).pathname}`, 'HttpOnly', 'SameSite=Lax']);

  const refused = { status: 403, location: undefined, cookie: undefined };
  expect(await fetchPage(address)).toMatchObject(refused);
  expect(await fetchPage(page.root)).toMatchObject(refused);
  // A new ticket leads to the same root, because the path is chosen once for each server and not
  // for each ticket.
  expect((await openPage(server.newPageAddress())).root).toBe(page.root);
  expect(await fetchPage(server.splashAddress)).toMatchObject({ status: 200, body: 'splash' });
});

test('the page looks as the user left it, and nothing else can come in that way', async () => {
  const folder = aTempFolder();
  // The secret lies next to the page folder, where the language '../secret' would lead if it were
  // used as a path.
  writeFiles(folder, { 'page/en-US.html': '<html>english', 'secret.html': 'secret' });
  const pageFor = async (kept: Readonly<Record<string, string>>) =>
    (await openPage((await aServer(folder, kept)).newPageAddress())).body.split('<script')[0];

  expect(await pageFor({ language: 'en-US', 'kz54-theme': 'dark' })).toBe(
    '<html data-theme="dark">english',
  );
  // Written into the attribute as it stands, this theme would close it and add an element of its
  // own.
  expect(await pageFor({ language: 'en-US', 'kz54-theme': '"><b>' })).toBe('<html>english');
  for (const language of ['fr', '../secret']) expect(await pageFor({ language })).toBe('page');
});

test('a foreign name for this machine is refused, even with a ticket', async () => {
  const server = await aServer();
  const host = `evil.example:${server.port}`;
  for (const address of [server.newPageAddress(), server.splashAddress]) {
    expect(await fetchPage(address, { host })).toMatchObject({ status: 421, cookie: undefined });
  }
});

test('only the page itself may connect to the host', async () => {
  const server = await aServer();
  const { port } = server;
  const { cookie } = await openPage(server.newPageAddress());
  const page = { cookie, origin: `http://127.0.0.1:${port}` };

  expect(await connect(port, page)).toBe('welcome');
  // Each refused handshake differs from the accepted one in a single header, so the status can
  // only be due to that header.
  expect(await connect(port, { ...page, cookie: '' })).toBe('refused with 403');
  expect(await connect(port, { ...page, origin: 'http://evil.example' })).toBe('refused with 403');
  expect(await connect(port, { ...page, host: `evil.example:${port}` })).toBe('refused with 421');
});

test("the last start's port is taken again, unless somebody else has it now", async () => {
  const folder = aTempFolder();
  const other = createServer().listen(0, '127.0.0.1');
  await once(other, 'listening');
  const { port } = other.address() as AddressInfo;
  writeFileSync(join(folder, 'port'), String(port));

  expect((await aServer(folder)).port).not.toBe(port);

  other.close();
  // The call above only begins to close; the port is free once this event has come.
  await once(other, 'close');
  // Written again so that the second start does not depend on what the first one left in the file.
  writeFileSync(join(folder, 'port'), String(port));
  expect((await aServer(folder)).port).toBe(port);
});

test('no request deafens the server, whatever it asks for and however it ends', async () => {
  const { port } = await aServer();
  const send = async (lines: string) => {
    // A raw socket sends the odd addresses exactly as they stand. 'Connection: close' makes the
    // server end the connection, without which text() would go on waiting.
    const socket = connectSocket(port, '127.0.0.1');
    socket.write(`${lines}\r\nHost: 127.0.0.1:${port}\r\nConnection: close\r\n\r\n`);
    return text(socket);
  };
  for (const address of ['*', '//[', 'http://[', ':x']) {
    expect(await send(`OPTIONS ${address} HTTP/1.1`)).toMatch(/^HTTP\/1.1 4\d\d /);
  }
  const refused = connectSocket(port, '127.0.0.1');
  refused.write(`GET / HTTP/1.1\r\nHost: x\r\nConnection: upgrade\r\nUpgrade: websocket\r\n\r\n`);
  // Resets the connection at once, so that the server may find it gone when it refuses the
  // upgrade. The request after it shows that the server still answers.
  refused.resetAndDestroy();
  expect(await send('GET /splash/ HTTP/1.1')).toContain('splash');
});
