import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { createInterface } from 'node:readline';
import { PassThrough } from 'node:stream';
import { expect, onTestFinished, test } from 'vitest';
import { anAssistantHost } from '../../testing/an-assistant-host.ts';
import { passMessages } from './pass-messages.ts';

type Message = Readonly<Record<string, unknown>>;

/** A client that speaks line by line. */
function aLineClient(readConfig: () => { readonly port: number; readonly token: string }) {
  const input = new PassThrough();
  const output = new PassThrough();
  const lines = createInterface({ input: output });
  const ended = passMessages({ input, output, readConfig, version: '1', readTools: () => [] });
  onTestFinished(async () => {
    input.end();
    await ended;
  });
  const next = async () => JSON.parse(String((await once(lines, 'line'))[0])) as Message;
  return {
    send: (message: Message) => input.write(`${JSON.stringify({ jsonrpc: '2.0', ...message })}\n`),
    ask(id: number, method: string, params: Message) {
      const answer = next();
      this.send({ id, method, params });
      return answer;
    },
    next,
  };
}

const initialize = {
  protocolVersion: '2025-06-18',
  capabilities: { elicitation: {} },
  clientInfo: { name: 'a', version: '1' },
};
const designStart = { name: 'design_start', arguments: { request: 'a\u2028radio' } };

test('forms reach a client that was there before the application', async () => {
  let endpoint = { port: 1, token: '' };
  const client = aLineClient(() => endpoint);
  expect(await client.ask(1, 'initialize', initialize)).toMatchObject({
    id: 1,
    result: { protocolVersion: '2025-06-18', serverInfo: { name: 'tarnwick' } },
  });
  expect(await client.ask(2, 'tools/call', designStart)).toMatchObject({
    result: { isError: true },
  });
  expect(await client.ask(3, 'prompts/get', { name: 'a' })).toMatchObject({
    id: 3,
    error: { message: expect.stringContaining('Ask the user to open Tarnwick') },
  });

  const { url, token } = await anAssistantHost();
  endpoint = { port: Number(new URL(url).port), token };
  const form = await client.ask(4, 'tools/call', designStart);
  expect(form).toMatchObject({ method: 'elicitation/create' });
  const answer = client.next();
  client.send({ id: form.id, result: { action: 'accept', content: { style: 'safe' } } });
  expect(await answer).toMatchObject({
    id: 4,
    result: { structuredContent: { status: 'started', style: 'safe' } },
  });
});

test('a client learns that its token no longer holds', async () => {
  const { url } = await anAssistantHost();
  const client = aLineClient(() => ({ port: Number(new URL(url).port), token: 'old' }));
  expect(await client.ask(1, 'prompts/get', { name: 'a' })).toMatchObject({
    error: { message: '401 {"error":"unauthorized"}' },
  });
});

test('a client gets an answer also when the application dies in the middle of a call', async () => {
  const server = createServer((_, response) => {
    response.writeHead(200, { 'Content-Type': 'text/event-stream' });
    response.write(': wait\n\n', () => response.destroy());
  });
  await once(server.listen(0, '127.0.0.1'), 'listening');
  onTestFinished(() => void server.close());
  const { port } = server.address() as AddressInfo;
  const client = aLineClient(() => ({ port, token: 'a' }));
  expect(await client.ask(1, 'tools/call', designStart)).toMatchObject({
    result: { isError: true, content: [{ text: expect.stringContaining('Ask the user') }] },
  });
});
