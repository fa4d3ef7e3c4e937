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
  const { signal } = new AbortController();
  const server = createMcpServer(runtime, { name: 'a', version: '1' }, createMcpContent(''), {
    signal,
  });
  const [ours, theirs] = InMemoryTransport.createLinkedPair();
  const client = new Client({ name: 'a', version: '1' });
  await Promise.all([server.connect(ours), client.connect(theirs)]);

  const onprogress = vi.fn();
  const options = { onprogress, resetTimeoutOnProgress: true };
  const call = client.callTool({ name: 'build_compile' }, undefined, options);
  await vi.advanceTimersByTimeAsync(130_000);
  expect(await call).toEqual({ content: [{ type: 'text', text: 'null' }] });
  expect(onprogress).toHaveBeenCalledTimes(6);
});

test('pictures follow the data, and only records are structured', () => {
  const image = { mimeType: 'image/png', data: 'x' };
  expect(toolResultToMcp({ ok: true, data: [1], images: [image] })).toEqual({
    content: [
      { type: 'text', text: '[1]' },
      { type: 'image', ...image },
    ],
  });
});
