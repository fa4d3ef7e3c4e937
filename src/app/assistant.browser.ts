import { once } from 'node:events';
import { join } from 'node:path';
import { Client } from '@modelcontextprotocol/sdk/client/index.js';
import { StdioClientTransport } from '@modelcontextprotocol/sdk/client/stdio.js';
import { StreamableHTTPClientTransport } from '@modelcontextprotocol/sdk/client/streamableHttp.js';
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

test('a client designs, mends, saves and builds while the user watches', async () => {
  const directory = aTempFolder();
  const { address } = await startBuiltApplication(aTempFolder());
  const page = await (await startTestBrowser()).newPage();
  const complaints: string[] = [];
  page.on('console', (line) => line.type() === 'error' && complaints.push(line.text()));
  await page.goto(address);
  await page.getByRole('radio', { name: 'English' }).click();
  await page.getByRole('button', { name: 'OK' }).click();
  const port = await freePort();
  const answer = await page.evaluate((port) => api.mcpSetConfig({ enabled: true, port }), port);
  if (!answer.success) throw new Error(answer.error);
  const { url, token } = answer.status;

  const client = new Client({ name: 'test', version: '1' });
  const requestInit = { headers: { Authorization: `Bearer ${token}` } };
  await client.connect(new StreamableHTTPClientTransport(new URL(url), { requestInit }));
  onTestFinished(() => client.close());
  const call = async (name: string, args: Record<string, unknown> = {}) => {
    const { isError, structuredContent } = await client.callTool({ name, arguments: args });
    if (isError) throw new Error(`${name}: ${JSON.stringify(structuredContent)}`);
    return structuredContent as Record<string, unknown>;
  };

  await call('project_create', { projectName: 'oven', directory, width: 480, height: 272 });
  const request = 'an oven';
  const { askId } = await call('design_start', { request });
  await call('design_start', { request, askId, style: 'safe', userReply: 'A' });
  await call('theme_apply', { theme: 'industrial-dark' });
  await call('pattern_insert', { pattern: 'title_bar', params: { title: 'Living room' } });
  const button = { type: 'lv_btn', x: 101, y: 101, w: 96, h: 40, properties: { text: 'Start' } };
  const { id } = await call('widget_add', button);
  expect(await call('design_autofix')).toMatchObject({ committed: true });
  await page.getByText('Living room').first().waitFor();

  await page.keyboard.press('Control+z');
  expect(await call('widget_get', { id })).toMatchObject({ x: 101, y: 101 });
  expect(await call('project_save')).toMatchObject({ saved: true });
  expect(await call('build_generate')).toMatchObject({ status: 'succeeded' });
  expect(complaints).toEqual([]);
});
