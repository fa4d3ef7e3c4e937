import { Client } from '@modelcontextprotocol/sdk/client/index.js';
import { StreamableHTTPClientTransport } from '@modelcontextprotocol/sdk/client/streamableHttp.js';
import type { Page } from 'playwright-core';
import { anAssistant } from '../an-assistant.ts';
import { freePort } from '../free-port.ts';
import { aProject, aScreen, aWidget } from '../records.ts';
import { ratio } from './ratio.ts';
import { smallViewport, withPage } from './with-page.ts';

interface Connection {
  readonly client: Client;
  readonly page: Page;
  call(name: string, args: Record<string, unknown>): Promise<void>;
}

/** The whole way from the client to the page and back, against what the user does there and an empty way. */
export function addingAWidget(): Promise<number> {
  return withClient(async ({ client, call, page }) => {
    const add = () => call('widget_add', { type: 'lv_btn', x: 8, y: 8 });
    await add();
    await page.keyboard.press('Control+c');
    return ratio(add, async () => {
      await page.evaluate(pasteWidget);
      await client.ping();
    });
  });
}

/** Runs in the page. */
function pasteWidget(): void {
  const keys = { key: 'v', code: 'KeyV', ctrlKey: true, bubbles: true };
  document.body.dispatchEvent(new KeyboardEvent('keydown', keys));
}

/** Fifty edits in one call, against as many calls. */
export function editingInABatch(): Promise<number> {
  let x = 0;
  const edits = () => {
    x = 8 - x;
    return grid(50).map(({ id }) => ({ tool: 'widget_update', args: { id, x } }));
  };
  return withClient(({ call }) =>
    ratio(
      () => call('ops_apply', { ops: edits() }),
      async () => {
        for (const { tool, args } of edits()) await call(tool, args);
      },
    ),
  );
}

/** 100 fixes on a screen of 300 widgets, each of them checked, against a single check. */
export async function fixingADesign(): Promise<number> {
  const widgets = grid(300).map((widget, index) =>
    index < 100 ? { ...widget, x: widget.x + 1 } : widget,
  );
  const assistant = anAssistant({ widgets });
  return ratio(
    async () => {
      const { applied } = await assistant.call('design_autofix', { maxFixes: 100 });
      if ((applied as unknown[]).length !== 100) throw new Error('not all was fixed');
      assistant.editor.undo();
    },
    () => assistant.call('design_autofix', { rules: ['glyph'] }),
  );
}

const grid = (count: number) =>
  Array.from({ length: count }, (_, index) =>
    aWidget('lv_obj', {
      id: `w${index}`,
      x: 8 + (index % 20) * 56,
      y: 8 + Math.floor(index / 20) * 56,
      w: 48,
      h: 48,
    }),
  );

/** Runs the application with a page, and lets a client in. */
function withClient(measure: (connection: Connection) => Promise<number>): Promise<number> {
  return withPage(async ({ page, open }) => {
    await open(aProject({ screens: [aScreen({ widgets: grid(50) })] }));
    const settings = { enabled: true, port: await freePort() };
    const answer = await page.evaluate((settings) => api.mcpSetConfig(settings), settings);
    if (!answer.success) throw new Error(answer.error);
    const { url, token } = answer.status;
    const requestInit = { headers: { Authorization: `Bearer ${token}` } };
    const client = new Client({ name: 'bench', version: '1' });
    await client.connect(new StreamableHTTPClientTransport(new URL(url), { requestInit }));
    const call = async (name: string, args: Record<string, unknown>) => {
      const { isError, content } = await client.callTool({ name, arguments: args });
      if (isError) throw new Error(`${name}: ${JSON.stringify(content)}`);
    };
    // Nobody may edit without having looked.
    await call('widget_tree', {});
    try {
      return await measure({ client, page, call });
    } finally {
      await client.close();
    }
  }, smallViewport);
}
