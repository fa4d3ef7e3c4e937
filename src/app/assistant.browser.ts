import { once } from 'node:events';
import { join } from 'node:path';
import { Client } from '@modelcontextprotocol/sdk/client/index.js';
import { StdioClientTransport } from '@modelcontextprotocol/sdk/client/stdio.js';
import { expect, onTestFinished, test } from 'vitest';
import { freePort } from '../testing/an-assistant-host.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
import './page-connection.ts';

test('a client that starts the application itself reaches it once it is open', async () => {
  const userData = aTempFolder();
  const client = new Client({ name: 'test', version: '1' });
  await client.connect(
    new StdioClientTransport({
      command: process.execPath,
      args: [join('dist', 'host', 'mcp-stdio.js')],
      env: { TARNWICK_DATA: userData },
    }),
  );
  onTestFinished(() => client.close());
  const askProject = () => client.callTool({ name: 'project_get_info' });

  expect((await client.listTools()).tools).toHaveLength(51);
  expect(await askProject()).toMatchObject({
    isError: true,
    content: [{ text: expect.stringContaining('Ask the user to open Tarnwick') }],
  });

  const { address, host } = await startBuiltApplication(userData);
  const page = await (await startTestBrowser()).newPage();
  await page.goto(address);
  await page.waitForFunction(() => 'hostWindow' in globalThis);
  const port = await freePort();
  const answer = await page.evaluate((port) => api.mcpSetConfig({ enabled: true, port }), port);
  expect(answer).toMatchObject({ success: true, status: { running: true, port } });
  expect(await askProject()).toMatchObject({ structuredContent: { code: 'no-project' } });

  await page.evaluate(() => api.forceCloseWindow());
  expect(await once(host, 'exit')).toEqual([0, null]);
  expect(await askProject()).toMatchObject({ isError: true });
});
