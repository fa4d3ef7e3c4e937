/*
 * Drives the built application in a real browser and checks that what the settings dialog puts on
 * the clipboard is enough to connect an MCP client, once over HTTP and once over stdio. Both
 * clients stay connected while the dialog narrows the permission, shows a call in its log and at
 * last stops the server. The steps build on one another: the port is set before the server is
 * enabled, and the token is copied first because the HTTP configuration only refers to it.
 */
import { Client } from '@modelcontextprotocol/sdk/client/index.js';
import { StdioClientTransport } from '@modelcontextprotocol/sdk/client/stdio.js';
import { StreamableHTTPClientTransport } from '@modelcontextprotocol/sdk/client/streamableHttp.js';
import type { Transport } from '@modelcontextprotocol/sdk/shared/transport.js';
import { expect, onTestFinished, test, vi } from 'vitest';
import { allToolSpecs } from '../assistant/catalogue/catalogue.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { freePort } from '../testing/free-port.ts';
import { openInEnglish } from '../testing/open-in-english.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

test('the user lets clients in with what the settings give to copy, and watches them', async () => {
  const { address } = await startBuiltApplication(aTempFolder());
  const permissions = ['clipboard-read', 'clipboard-write'];
  const page = await (await startTestBrowser()).newPage({ permissions });
  await openInEnglish(page, address);

  await page.getByRole('button', { name: 'AI Design' }).click();
  const settings = page.getByRole('dialog', { name: 'AI Design Settings' });
  await settings.getByRole('spinbutton', { name: 'Port' }).fill(String(await freePort()));
  await page.keyboard.press('Enter');
  await settings.getByRole('switch', { name: 'Enable MCP server' }).click();
  await settings.getByText('Running: http').waitFor();

  // The index counts only buttons that read exactly Copy. One that was just pressed reads Copied
  // for a while and drops out of the count, so callers wait until that is over before they copy
  // again.
  const copy = async (index: number) => {
    await settings.getByRole('button', { name: 'Copy', exact: true }).nth(index).click();
    return page.evaluate(() => navigator.clipboard.readText());
  };
  const choose = async (field: string, option: string) => {
    await settings.getByRole('combobox', { name: field }).click();
    await page.getByRole('option', { name: option }).click();
  };
  const token = await copy(0);
  await settings.getByRole('button', { name: 'Copied' }).waitFor({ state: 'detached' });
  await choose('Connection', 'HTTP');
  await choose('Client config', 'Cursor');
  const config = await copy(1);
  expect(config).not.toContain(token);
  // The configuration names an environment variable where the token belongs. The test puts the
  // token in by hand, as the client program would, so that the headers can be used as they are.
  const { url, headers } = JSON.parse(config.replace('${env:KZ54UI_TOKEN}', token)).mcpServers
    .tarnwick;
  const client = await connect(
    new StreamableHTTPClientTransport(new URL(url), { requestInit: { headers } }),
  );

  await settings.getByRole('button', { name: 'Copied' }).waitFor({ state: 'detached' });
  await choose('Connection', 'stdio');
  // The copied entry goes to the transport unchanged, which starts the program that it names.
  const launched = await connect(
    new StdioClientTransport(JSON.parse(await copy(1)).mcpServers.tarnwick),
  );

  await settings.getByRole('tab', { name: 'Permission' }).click();
  await settings.getByRole('radio', { name: 'Read-only' }).click();
  const readingTools = allToolSpecs.filter(({ permission }) => permission === 'read');
  await settings.getByText(`The AI currently sees ${readingTools.length} tools`).waitFor();
  // Neither client connects again, so the new permission has to reach connections that are already
  // open.
  expect((await client.listTools()).tools).toHaveLength(readingTools.length);
  expect((await launched.listTools()).tools).toHaveLength(readingTools.length);
  await settings.getByRole('radio', { name: 'Read/write' }).click();
  await settings.getByText(`The AI currently sees ${allToolSpecs.length} tools`).waitFor();

  const args = { projectName: 'oven', directory: aTempFolder(), width: 480, height: 272 };
  await client.callTool({ name: 'project_create', arguments: args });
  await page.getByRole('main').getByRole('button', { name: 'AI Design' }).click();
  await settings.getByRole('tab', { name: 'Usage log' }).click();
  // The open settings are no dialog that an edit would have to wait for.
  const label = { type: 'lv_label', x: 8, y: 8 };
  // A tool that fails still answers, with isError set, so a call that merely returns would prove
  // nothing.
  expect(await launched.callTool({ name: 'widget_add', arguments: label })).not.toHaveProperty(
    'isError',
    true,
  );
  await page.getByText('AI is designing').waitFor();
  await settings.getByRole('listitem').filter({ hasText: 'widget_add' }).waitFor();

  await settings.getByRole('switch', { name: 'Enable MCP server' }).click();
  await settings.getByText('Stopped').waitFor();
  // The server is gone, so even a request that only reads has to fail for the HTTP client.
  await expect(client.listTools()).rejects.toThrow();
  await page.keyboard.press('Escape');
  await vi.waitFor(async () => expect(await settings.count()).toBe(0));
});

async function connect(transport: Transport): Promise<Client> {
  const client = new Client({ name: 'test', version: '1' });
  await client.connect(transport);
  // For stdio, closing the client also ends the process that its transport started.
  onTestFinished(() => client.close());
  return client;
}
