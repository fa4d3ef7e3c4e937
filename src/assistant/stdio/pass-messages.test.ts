/*
 * Runs passMessages between in-memory streams, as a client would over stdin and stdout. The first
 * tests have no application behind the address and check what is answered without it. Later ones
 * start a real host, or a small server that misbehaves, at the address belonging to the same user
 * data folder. aLineClient sends one JSON message a line and pairs it with the next line that
 * comes back.
 */
import { once } from 'node:events';
import { mkdirSync } from 'node:fs';
import { createServer, type RequestListener } from 'node:http';
import { createInterface } from 'node:readline';
import { PassThrough } from 'node:stream';
import { expect, onTestFinished, test } from 'vitest';
import { listenAt, privateAddress } from '../../platform/server/private-address.ts';
import { anAssistantHost } from '../../testing/an-assistant-host.ts';
import { aTempFolder } from '../../testing/temp-folder.ts';
import { allToolSpecs } from '../catalogue/catalogue.ts';
import { createMcpContent } from '../mcp-content.ts';
import { launcherFolder } from '../settings/stdio-launch.ts';
import { passMessages } from './pass-messages.ts';

type Message = Readonly<Record<string, unknown>>;

/** A client that speaks line by line with the application that has this user data. */
function aLineClient(userData: string) {
  // A function, not a fixed value, since the application may start long after the client.
  const findAddress = () => privateAddress(launcherFolder({ userData }));
  const input = new PassThrough();
  const output = new PassThrough();
  const lines = createInterface({ input: output });
  const ended = passMessages({
    input,
    output,
    findAddress,
    version: '1',
    // Names are enough, as the instructions and prompts are chosen by name.
    readTools: () => allToolSpecs.map(({ name }) => ({ name })),
    content: createMcpContent('shipped/mcp'),
  });
  // Ending the input lets passMessages finish; waiting for it keeps its work from running on into
  // the next test.
  onTestFinished(async () => {
    input.end();
    await ended;
  });
  // Hears only a line that arrives after the call. It must be called before the message that
  // provokes the line is sent, or the line may be missed.
  const next = async () => JSON.parse(String((await once(lines, 'line'))[0])) as Message;
  return {
    send: (message: Message) => input.write(`${JSON.stringify({ jsonrpc: '2.0', ...message })}\n`),
    ask(id: number, method: string, params: Message) {
      // Starts listening before sending, for that reason. The result is simply the next line,
      // which need not be the answer to this id.
      const answer = next();
      this.send({ id, method, params });
      return answer;
    },
    next,
  };
}

/**
 * Declares elicitation, which tells the server that this client can show forms.
 */
const initialize = {
  protocolVersion: '2025-06-18',
  capabilities: { elicitation: {} },
  clientInfo: { name: 'a', version: '1' },
};
/**
 * JSON.stringify leaves U+2028 as it is, though some line readers break at it. The message must
 * still arrive as one.
 */
const designStart = { name: 'design_start', arguments: { request: 'a\u2028radio' } };

test('a client that was there before the application learns how to design with it', async () => {
  const client = aLineClient(aTempFolder());
  expect(await client.ask(1, 'initialize', initialize)).toMatchObject({
    result: { instructions: expect.stringContaining('0. design_start first') },
  });
  // Its tools for AppWizard come with a plug-in, which only the application knows.
  expect(await client.ask(2, 'prompts/list', {})).toMatchObject({
    result: { prompts: [{ name: 'design-screen' }, { name: 'fix-build-errors' }] },
  });
  expect(await client.ask(3, 'resources/list', {})).toMatchObject({
    result: { resources: [{ name: 'design-guidelines' }, { name: 'design-recipes' }] },
  });
});

// Here the content is served from the shipped texts, without the table of closed answers, which
// knows neither of these two methods.
test('prompts and resources can be read while the application is closed', async () => {
  const client = aLineClient(aTempFolder());
  const prompt = { name: 'design-screen', arguments: { description: 'an oven' } };
  expect(await client.ask(1, 'prompts/get', prompt)).toMatchObject({
    result: { messages: [{ content: { text: expect.stringContaining('an oven') } }] },
  });
  const uri = 'tarnwick://design-recipes';
  expect(await client.ask(2, 'resources/read', { uri })).toMatchObject({
    result: { contents: [{ uri, text: expect.stringMatching(/^# Design recipes/) }] },
  });
  // -32602 is the JSON-RPC code for invalid parameters: a required argument is missing, and being
  // closed is not given as the cause.
  expect(await client.ask(3, 'prompts/get', { name: 'design-screen' })).toMatchObject({
    error: { code: -32602, message: expect.stringContaining('description is required') },
  });
});

test('forms reach a client that was there before the application', async () => {
  const userData = aTempFolder();
  const client = aLineClient(userData);
  expect(await client.ask(1, 'initialize', initialize)).toMatchObject({
    id: 1,
    result: { protocolVersion: '2025-06-18', serverInfo: { name: 'tarnwick' } },
  });
  expect(await client.ask(2, 'tools/call', designStart)).toMatchObject({
    result: { isError: true },
  });
  // No shipped prompt has this name, so the request falls back to the message about the closed
  // application.
  expect(await client.ask(3, 'prompts/get', { name: 'a' })).toMatchObject({
    id: 3,
    error: { message: expect.stringContaining('Ask the user to open Tarnwick') },
  });

  // The host starts only now and was not there for the client's initialize. A form can still come,
  // so it must have learned what the client supports.
  await anAssistantHost({ userData });
  // The next line is no answer to id 4 but a request by the server, with an id of its own.
  const form = await client.ask(4, 'tools/call', designStart);
  expect(form).toMatchObject({ method: 'elicitation/create' });
  // Listening begins before the form is sent back, so that the tool's result can't slip by.
  const answer = client.next();
  // Replies to the form's id. The result of the tool call then follows under the original id 4.
  client.send({ id: form.id, result: { action: 'accept', content: { style: 'safe' } } });
  expect(await answer).toMatchObject({
    id: 4,
    result: { structuredContent: { status: 'started', style: 'safe' } },
  });
});

// Two ways to fail after the connection was made: a plain refusal, whose status and text are
// passed on, and a stream that breaks off, which is told like a closed application.
test.each<[string, RequestListener, string]>([
  ['refuses a call', (_, response) => response.writeHead(429).end('busy'), '429 busy'],
  [
    'dies in the middle of a call',
    (_, response) => {
      response.writeHead(200, { 'Content-Type': 'text/event-stream' });
      // Sends an event-stream comment first and cuts the connection once that is written, so the
      // client side has seen a good status but no result.
      response.write(': wait\n\n', () => response.destroy());
    },
    'Ask the user',
  ],
])('a client learns that the application %s', async (_, answer, reason) => {
  const userData = aTempFolder();
  const folder = launcherFolder({ userData });
  // The new user data folder is empty, so the folder the address is derived from has to be made
  // first.
  mkdirSync(folder);
  const server = createServer(answer);
  await listenAt(privateAddress(folder), server);
  onTestFinished(() => void server.close());
  // Either way the client gets a tool result marked as an error, so the call doesn't hang or end
  // without a reason.
  expect(await aLineClient(userData).ask(1, 'tools/call', designStart)).toMatchObject({
    result: { isError: true, content: [{ text: expect.stringContaining(reason) }] },
  });
});
