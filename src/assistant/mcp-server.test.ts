/*
 * Tests the MCP server with a real client of the SDK over a linked pair of in-memory transports,
 * and the translation of tool results by itself. Fake timers let a call of 130 seconds pass at
 * once.
 */
import { Client } from '@modelcontextprotocol/sdk/client/index.js';
import { InMemoryTransport } from '@modelcontextprotocol/sdk/inMemory.js';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { ToolRuntime } from './calls/tool-runtime.ts';
import { createMcpContent } from './mcp-content.ts';
import { createMcpServer, toolResultToMcp } from './mcp-server.ts';

test('a client that listens hears of a long call before it loses patience', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const runtime = {
    listTools: () => [],
    invoke: () => new Promise((resolve) => setTimeout(resolve, 130_000, { ok: true })),
  } as unknown as ToolRuntime;
  // The caller has no questions member, so no form comes between and the call goes straight to
  // invoke.
  const caller = { sender: 'a', askedAt: 0, signal: new AbortController().signal };
  const identity = { name: 'a', version: '1' };
  const server = createMcpServer(runtime, identity, createMcpContent(''), caller);
  const [ours, theirs] = InMemoryTransport.createLinkedPair();
  const client = new Client({ name: 'a', version: '1' });
  await Promise.all([server.connect(ours), client.connect(theirs)]);

  const onprogress = vi.fn();
  // The SDK client gives up after 60 seconds by default; with this option each progress notice
  // starts that time anew.
  const options = { onprogress, resetTimeoutOnProgress: true };
  const call = client.callTool({ name: 'build_compile' }, undefined, options);
  await vi.advanceTimersByTimeAsync(130_000);
  // The result has no data, which is sent as the text null.
  expect(await call).toEqual({ content: [{ type: 'text', text: 'null' }] });
  // Notices come at 20, 40, 60, 80, 100 and 120 seconds; the call ends before the seventh.
  expect(onprogress).toHaveBeenCalledTimes(6);
});

test('no structured content hides a picture from the model', () => {
  const image = { mimeType: 'image/png', data: 'x' };
  const data = { width: 1 };
  const text = { type: 'text', text: '{"width":1}' };
  expect(toolResultToMcp({ ok: true, data, images: [image] })).toEqual({
    content: [text, { type: 'image', ...image }],
  });
  expect(toolResultToMcp({ ok: true, data })).toEqual({ content: [text], structuredContent: data });
});
