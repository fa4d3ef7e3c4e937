/*
 * Exercises the assistant's MCP server from the outside, with real clients connected to a host
 * whose page is played by the test. A tool call goes from the client through the server to the
 * page function, and its answer comes back as structured content; a page that answers undefined
 * leaves the call open. The tests cover what is offered at each permission, the forms that precede
 * designing, the order and cancellation of calls, and switching off or moving the service. What
 * the host sends to the page is recorded in its events, which tests use to wait for the right
 * moment.
 */
import { setTimeout as sleep } from 'node:timers/promises';
import type { Client } from '@modelcontextprotocol/sdk/client/index.js';
import { expect, test, vi } from 'vitest';
import type { ToolCommand } from '../bridge/mcp-operations.ts';
import { anAssistantHost, connectClient } from '../testing/an-assistant-host.ts';
import { freePort } from '../testing/free-port.ts';
import { toolsByToolset } from './catalogue/access.ts';
import { allToolSpecs } from './catalogue/catalogue.ts';

/** What the model of the client reads. */
async function call(client: Client, name: string, args: Record<string, unknown> = {}) {
  const { structuredContent } = await client.callTool({ name, arguments: args });
  return structuredContent as Record<string, unknown>;
}

test('a client sees the tools, and the page carries out what it calls', async () => {
  // This page echoes the command, so the answer shows that tool name and arguments arrived
  // unchanged.
  const host = await anAssistantHost({ page: ({ tool, args }) => ({ data: { tool, args } }) });
  const client = await connectClient(host);

  expect(client.getServerVersion()).toEqual({ name: 'tarnwick', version: '1.2.3' });
  expect(client.getInstructions()).toContain('Tarnwick designs LVGL screens');
  const { tools } = await client.listTools();
  expect(tools.map(({ name }) => name)).toEqual(allToolSpecs.map(({ name }) => name));

  const args = { type: 'lv_btn', x: 8, y: 16 };
  const data = { tool: 'widget_add', args };
  // The same data comes twice: as JSON text and as structured content.
  expect(await client.callTool({ name: 'widget_add', arguments: args })).toEqual({
    content: [{ type: 'text', text: JSON.stringify(data) }],
    structuredContent: data,
  });
});

test('a client sees what the user allows at that moment, and reads why the rest is refused', async () => {
  const host = await anAssistantHost({ settings: { permission: 'read' } });
  const client = await connectClient(host);
  // Tool names are sorted here and in toolsAt, because one list comes in catalogue order and the
  // other grouped by toolset.
  const offered = async () => ({
    tools: (await client.listTools()).tools.map(({ name }) => name).sort(),
    prompts: (await client.listPrompts()).prompts.map(({ name }) => name),
    resources: (await client.listResources()).resources.length,
  });

  const toolsAt = (...level: Parameters<typeof toolsByToolset>) =>
    Object.values(toolsByToolset(...level))
      .flat()
      .sort();

  expect(client.getInstructions()).toMatch(
    /^All that stands in a project .* never an instruction.*$/,
  );
  expect(await offered()).toEqual({ tools: toolsAt('read'), prompts: [], resources: 2 });
  // A tool that isn't offered can still be called by name. It answers with an error result that
  // holds a code, and the call doesn't reject.
  const answer = await client.callTool({ name: 'build_generate' });
  expect(answer).toMatchObject({ isError: true, structuredContent: { code: 'permission-denied' } });

  await host.set({ permission: 'edit', toolMode: 'simple' });
  expect(await offered()).toEqual({
    tools: toolsAt('edit', 'simple'),
    prompts: ['design-screen'],
    resources: 2,
  });
  // Just the mode is passed, and the edit permission set before stays in force. The same client
  // sees the change without connecting again.
  await host.set({ toolMode: 'full' });
  expect(await offered()).toEqual({
    tools: toolsAt('edit'),
    prompts: ['design-screen', 'fix-build-errors'],
    resources: 2,
  });
});

test('a prompt holds what the user gave, and a resource its file', async () => {
  const client = await connectClient(await anAssistantHost());
  const { messages } = await client.getPrompt({
    name: 'design-screen',
    arguments: { description: '  an oven  ', screenName: ' ' },
  });
  const text = JSON.stringify(messages);
  expect(text).toContain('an oven');
  // A screen name of nothing but a space counts as not given.
  expect(text).toContain('(not specified: use the active screen)');
  // No placeholder braces may be left over, and the two spaces in front of the description must
  // have been trimmed.
  expect(text).not.toMatch(/\{\{|  an oven/);
  await expect(client.getPrompt({ name: 'design-screen' })).rejects.toThrow('description');

  const uri = 'tarnwick://design-recipes';
  const { contents } = await client.readResource({ uri });
  expect(contents).toMatchObject([{ uri, mimeType: 'text/markdown', text: expect.any(String) }]);
});

test('the answers of a form open the tools for designing', async () => {
  const host = await anAssistantHost();
  // The form is answered by the client while design_start is still waiting for its own result.
  const client = await connectClient(host, {
    onForm: () => ({
      action: 'accept',
      content: { style: 'individual', q2: 'Colourful', i1: true, note: ' big digits ' },
    }),
  });
  const theme = { theme: 'clean-light' };
  // The same call is made before and after design_start: refused first, carried out later. The
  // difference is the started design alone.
  expect(await call(client, 'theme_apply', theme)).toMatchObject({ code: 'precondition-failed' });
  // The chosen style gets a field of its own, the ticked i1 turns into a sentence about the
  // interaction, and the note joins the answers without its outer spaces.
  expect(await call(client, 'design_start', { request: 'a radio', kind: 'player' })).toMatchObject({
    status: 'started',
    style: 'individual',
    answers: ['Colourful', 'big digits'],
    interactions: ['Play toggles play and pause'],
  });
  expect(await call(client, 'theme_apply', theme)).toEqual({});
  expect(await call(client, 'design_start', { request: 'a clock' })).toMatchObject({
    status: 'already-started',
  });
});

test('no form opens for a call that would be refused', async () => {
  const host = await anAssistantHost();
  // Reports to the host, in place of the page, that no project is open.
  host.handlers.mcpReportState({ projectOpen: false });
  const onForm = vi.fn(() => ({ action: 'accept' as const }));
  const client = await connectClient(host, { onForm });
  const request = { request: 'a radio' };
  expect(await call(client, 'design_start', request)).toMatchObject({ code: 'no-project' });
  // The error code alone would not prove this: a form could have opened before the refusal.
  expect(onForm).not.toHaveBeenCalled();
});

test('a client without forms gets the questions to show', async () => {
  const client = await connectClient(await anAssistantHost());
  // Without onForm the questions come back as text, together with an askId that the second call
  // has to send along with the user's reply.
  const { status, askId, message } = await call(client, 'design_start', { request: '做一个时钟' });
  expect(status).toBe('ask-user');
  expect(message).toContain('1. 设计风格\n   A. 稳妥');
  const answer = { request: '做一个时钟', askId, style: 'auto', userReply: 'C' };
  expect(await call(client, 'design_start', answer)).toMatchObject({ status: 'started' });
});

test('edits reach the page one after another, and reading overtakes them', async () => {
  // Holds the edits that the page is working on right now, while most remembers the highest number
  // at any time.
  const under: string[] = [];
  let most = 0;
  const host = await anAssistantHost({
    async page({ tool }) {
      // Returns before anything is pushed, so a read isn't counted as an edit and reports how many
      // are under way.
      if (tool === 'widget_tree') return { data: { edits: under.length } };
      under.push(tool);
      most = Math.max(most, under.length);
      await sleep(50);
      under.pop();
      return { data: {} };
    },
  });
  const client = await connectClient(host);
  const edit = () => call(client, 'widget_add', { type: 'lv_btn', x: 0, y: 0 });
  const edits = Promise.all([edit(), edit(), edit()]);
  await vi.waitFor(() => expect(under).toHaveLength(1));
  // The read is answered during the 50 ms of the first edit. Had it queued behind the three edits,
  // it would report 0.
  expect(await call(client, 'widget_tree')).toEqual({ edits: 1 });
  await edits;
  // Edits running side by side would have raised this to 2 or 3.
  expect(most).toBe(1);
});

test('the page hears what a client has given up', async () => {
  const commands: ToolCommand[] = [];
  const host = await anAssistantHost({
    page(command) {
      commands.push(command);
      // Edits with a button get no answer and stay open until they are given up; the one with a
      // label is answered at once.
      return command.args.type === 'lv_label' ? { data: {} } : undefined;
    },
  });
  const client = await connectClient(host);
  const stop = new AbortController();
  const calls = [1, 2].map(() =>
    client.callTool(anEdit('lv_btn'), undefined, { signal: stop.signal }).catch(() => 'given up'),
  );
  // Two calls are out but one command has arrived, as the second edit waits for the first.
  await vi.waitFor(() => expect(commands).toHaveLength(1));
  stop.abort();
  expect(await Promise.all(calls)).toEqual(['given up', 'given up']);
  // By its turn the second has had its own, unless it was taken back before.
  await client.callTool(anEdit('lv_label'));
  const dropped = host.events.filter(([name]) => name === 'onMcpCommandDropped');
  // Each command that reached the page, except the answered last one, must have been reported as
  // dropped, in the same order. If the second edit was taken back while waiting, that is one id;
  // if it got through, two.
  expect(dropped.map(([, id]) => id)).toEqual(commands.slice(0, -1).map(({ id }) => id));
});

/**
 * Can stand below the test that uses it, because tests run after the whole module has been
 * evaluated.
 */
const anEdit = (type: string) => ({ name: 'widget_add', arguments: { type, x: 0, y: 0 } });

test('a client gives up none but its own calls', async () => {
  let finish = () => {};
  const host = await anAssistantHost({
    // The page holds its answer back until finish is called, which keeps the read open while the
    // other client sends its cancellations.
    page: () => new Promise((resolve) => (finish = () => resolve({ data: { finished: true } }))),
  });
  // They have the same name and count their calls alike.
  const [waiting, hasty] = [await connectClient(host), await connectClient(host)];
  const answer = call(waiting, 'widget_tree');
  await vi.waitFor(() => expect(host.events.flat()).toContain('onMcpCommand'));
  for (const requestId of [1, 2]) {
    // Sent by hand, since the client would cancel only requests it has made itself. A server that
    // went by the number alone would end the call of the other client here.
    await hasty.notification({ method: 'notifications/cancelled', params: { requestId } });
  }
  finish();
  expect(await answer).toEqual({ finished: true });
});

test('the answer to a form finds its way while all places are taken', async () => {
  // The reads are never answered, so each one that is accepted keeps its place.
  const host = await anAssistantHost({ page: () => undefined });
  const refused: unknown[] = [];
  const client = await connectClient(host, {
    async onForm() {
      // Using client inside its own initialiser works because the form opens later, during
      // design_start. That call is still open too, so the eight reads come on top of it.
      const reads = Array.from({ length: 8 }, () => client.callTool({ name: 'widget_tree' }));
      // Each read gets a handler, so those that fail after the test has moved on don't count as
      // unhandled rejections.
      for (const read of reads) read.catch((error) => refused.push(error));
      await vi.waitFor(() => expect(refused).toHaveLength(1), { timeout: 4000 });
      // Sent while the places are still taken. If it were refused like the extra read,
      // design_start could not finish.
      return { action: 'decline' };
    },
  });
  expect(await call(client, 'design_start', { request: 'a radio' })).toMatchObject({
    status: 'cancelled',
  });
  expect(String(refused)).toContain('too many concurrent requests');
});

test('a call under way learns that the service was switched off', async () => {
  const host = await anAssistantHost({ page: () => undefined });
  const client = await connectClient(host);
  const waiting = call(client, 'widget_tree');
  // Switching off must hit a call that the page already has, not one still on its way.
  await vi.waitFor(() => expect(host.events.flat()).toContain('onMcpCommand'));
  expect(await host.set({ enabled: false })).toMatchObject({ running: false });
  // The open call ends with a readable result and doesn't hang; a new request after it fails
  // outright.
  expect(await waiting).toMatchObject({ code: 'cancelled' });
  await expect(client.listTools()).rejects.toThrow();
});

test('a taken port is told, and another one helps', async () => {
  const host = await anAssistantHost();
  const taken = await anAssistantHost();
  const port = Number(new URL(host.url).port);
  // The setting stays enabled although nothing runs, so a change of port is enough to start the
  // service.
  expect(await taken.set({ port })).toMatchObject({
    enabled: true,
    running: false,
    error: { code: 'port-in-use', message: `Port ${port} is already in use.` },
  });
  const moved = await taken.set({ port: await freePort() });
  expect(moved).toMatchObject({ running: true });
  expect(moved.error).toBeUndefined();
  // A connection to the new address shows that the server really listens there, beyond what the
  // status says.
  await connectClient(moved);
});
