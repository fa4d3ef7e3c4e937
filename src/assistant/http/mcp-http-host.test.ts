/*
 * Starts a real host on a free port of this machine and checks what it answers, as one string of
 * status and error text. The factory for servers throws, so a request that gets through ends as a
 * 500 instead of a protocol reply. The tests share one host and one changeable token, which a test
 * that alters it has to put back. The last test needs no HTTP: it drives the question registry
 * directly through a fake transport.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { request } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Transport } from '@modelcontextprotocol/sdk/shared/transport.js';
import { beforeAll, expect, test } from 'vitest';
import { freePort } from '../../testing/free-port.ts';
import { ClientQuestions } from './client-questions.ts';
import { McpHttpHost } from './mcp-http-host.ts';

const token = 'a'.repeat(64);
let configuredToken = token;
let port: number;

beforeAll(async () => {
  const launcherFolder = mkdtempSync(join(tmpdir(), 'tarnwick-test-'));
  const host = new McpHttpHost({
    port: await freePort(),
    // Reads the variable at each request, so assigning a new token reaches the host while it runs.
    getToken: () => configuredToken,
    launcherFolder,
    createServer() {
      throw new Error('admitted');
    },
  });
  port = await host.start();
  // Vitest runs the returned function after the last test. The host stops first because its
  // launcher server listens at an address derived from the folder.
  return async () => {
    await host.stop();
    rmSync(launcherFolder, { recursive: true });
  };
});

interface Sent {
  readonly method?: string;
  readonly path?: string;
  readonly headers?: Readonly<Record<string, string | undefined>>;
  readonly body?: string;
}

function send({ method = 'POST', path = '/mcp', headers, body = '{}' }: Sent) {
  const given = { host: `127.0.0.1:${port}`, authorization: `Bearer ${token}`, ...headers };
  // A header given as undefined replaces the default and is then dropped here, which is how a row
  // sends no authorization at all. Node would throw on an undefined header value.
  const sent = Object.fromEntries(Object.entries(given).filter(([, value]) => value !== undefined));
  return new Promise<string>((resolve, reject) => {
    request({ port, method, path, headers: sent as Record<string, string> }, async (response) => {
      // A 202 comes with an empty body, which is read as "{}"; the trim then leaves just "202".
      const { error = '' } = JSON.parse((await response.toArray()).join('') || '{}');
      resolve(`${response.statusCode} ${error}`.trim());
    })
      .on('error', reject)
      .end(method === 'POST' ? body : undefined);
  });
}

// What passes all gates reaches the server, which fails here.
const admitted = '500 internal error';

// The rows are built before the host has a port, so they write PORT for it. The GET of "/" breaks
// two rules, and its 404 shows that the path is checked before the method. With its two quotes the
// largest body has 1024 * 1024 bytes, exactly the default limit; one more "x" gives 413.
test.each<[string, Sent, string]>([
  ['the right token', {}, admitted],
  ['the other name of this machine', { headers: { host: 'localhost:PORT' } }, admitted],
  ['a page of this machine', { headers: { origin: 'http://localhost:8080' } }, admitted],
  ['a foreign name', { headers: { host: 'evil.example:PORT' } }, '403 invalid host'],
  ['another port', { headers: { host: '127.0.0.1:1' } }, '403 invalid host'],
  ['a foreign page', { headers: { origin: 'https://evil.example' } }, '403 invalid origin'],
  ['a page without an address', { headers: { origin: 'null' } }, '403 invalid origin'],
  ['no token', { headers: { authorization: undefined } }, '401 unauthorized'],
  ['half the token', { headers: { authorization: 'Bearer aaaa' } }, '401 unauthorized'],
  ['another scheme', { headers: { authorization: `bearer ${token}` } }, '401 unauthorized'],
  ['another path', { method: 'GET', path: '/' }, '404 not found'],
  ['a query', { path: '/mcp?a' }, '404 not found'],
  ['another method', { method: 'GET' }, '405 method not allowed'],
  ['no JSON', { body: '{' }, '400 invalid body'],
  ['nothing', { body: '' }, '400 invalid body'],
  ['the largest body', { body: `"${'x'.repeat(1024 ** 2 - 2)}"` }, admitted],
  ['a larger body', { body: `"${'x'.repeat(1024 ** 2 - 1)}"` }, '413 request body too large'],
  ['an answer that nobody waits for', { body: '{"id":1,"result":{}}' }, '202'],
  ['an answer beside a request', { body: '[{"id":1,"result":{}},{"method":"a"}]' }, admitted],
])('%s', async (_name, { headers = {}, ...sent }, answer) => {
  const { host, ...others } = headers;
  // Without a host in the row the key stays out, since an undefined one would remove the default
  // in send.
  const named = host ? { ...others, host: host.replace('PORT', String(port)) } : others;
  expect(await send({ ...sent, headers: named })).toBe(answer);
});

test('without a token nobody comes in, and a new one holds at once', async () => {
  configuredToken = '';
  expect(await send({ headers: { authorization: 'Bearer ' } })).toBe('401 unauthorized');
  configuredToken = 'new';
  // The default header still carries the former token, which must fail as soon as the new one is
  // set.
  expect(await send({})).toBe('401 unauthorized');
  expect(await send({ headers: { authorization: 'Bearer new' } })).toBe(admitted);
  configuredToken = token;
});

test('each connection gets the answer to its own question', async () => {
  const questions = new ClientQuestions();
  const ids: unknown[] = [];
  const transport = {
    send: async (message: { readonly id: unknown }) => void ids.push(message.id),
  } as unknown as Transport;
  const ask = () =>
    questions.ask(transport, 1, { method: 'a', params: {} }, new AbortController().signal);
  // Each call runs up to its send without a pause, so both ids are known before the next line. The
  // related request id is 1 for both, so only the ids of the questions tell them apart, and
  // answering in reverse order proves it.
  const answers = [ask(), ask()];
  questions.takeAnswer({ id: ids[1], result: { from: 'second' } });
  questions.takeAnswer({ id: ids[0], result: { from: 'first' } });
  expect(await Promise.all(answers)).toEqual([{ from: 'first' }, { from: 'second' }]);
});
