/*
 * Lets an MCP client and a user work on the same built application and checks that neither spoils
 * what the other does. Most tests start with the helper at the end, which opens the page, enables
 * the server there and gives a function for calling tools that throws when a tool reports an
 * error. The user's side is played through the page with mouse and keyboard, the client's side
 * through that function. Two tests do their own setup: in one the client has to be there before
 * the application, in the other the host is started with the server enabled from its command line.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { Client } from '@modelcontextprotocol/sdk/client/index.js';
import { StdioClientTransport } from '@modelcontextprotocol/sdk/client/stdio.js';
import type { Page } from 'playwright-core';
import sharp from 'sharp';
import { expect, onTestFinished, test, vi } from 'vitest';
import { allToolSpecs } from '../assistant/catalogue/catalogue.ts';
import { mcpConfigFile, readMcpConfig } from '../assistant/settings/mcp-config-store.ts';
import { connectClient } from '../testing/an-assistant-host.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { freePort } from '../testing/free-port.ts';
import { aHeadlessBrowser } from '../testing/headless-browser.ts';
import { openInEnglish } from '../testing/open-in-english.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
import './page-connection.ts';

test('a client that starts the application itself reaches it once it is open', async () => {
  // The stdio process and the application are both given this folder, which is how the test ties
  // them to each other.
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

  // The tools are listed even while no application runs. Only a call shows that it is missing, as
  // an error with advice for the user.
  expect((await client.listTools()).tools).toHaveLength(allToolSpecs.length);
  expect(await askProject()).toMatchObject({
    isError: true,
    content: [{ text: expect.stringContaining('Ask the user to open Tarnwick') }],
  });

  const { address, host } = await startBuiltApplication(userData);
  const page = await (await startTestBrowser()).newPage();
  await page.goto(address);
  // The page's api is used next, so this waits until the page has hostWindow.
  await page.waitForFunction(() => 'hostWindow' in globalThis);
  const port = await freePort();
  const answer = await page.evaluate((port) => api.mcpSetConfig({ enabled: true, port }), port);
  expect(answer).toMatchObject({ success: true, status: { running: true, port } });
  // The client has not connected again. An answer about the project, even that there is none,
  // shows that its calls now reach the application.
  expect(await askProject()).toMatchObject({ structuredContent: { code: 'no-project' } });

  await page.evaluate(() => api.forceCloseWindow());
  // The event gives the exit code and the signal. Zero and null mean that the host ended by itself
  // and was not killed.
  expect(await once(host, 'exit')).toEqual([0, null]);
  expect(await askProject()).toMatchObject({ isError: true });
});

test('a client designs, mends, saves and builds while the user watches', async () => {
  const directory = aTempFolder();
  const { page, call, complaints } = await aClientAtWork();
  await call('project_create', { projectName: 'oven', directory, width: 480, height: 272 });
  const request = 'an oven';
  // The first call gives an askId, and the second hands it back together with the user's reply.
  const { askId } = await call('design_start', { request });
  await call('design_start', { request, askId, style: 'safe', userReply: 'A' });
  await call('theme_apply', { theme: 'industrial-dark' });
  await call('pattern_insert', { pattern: 'title_bar', params: { title: 'Living room' } });
  // The odd position gives design_autofix something to move, and the undo further down has to
  // bring back exactly 101, 101.
  const button = { type: 'lv_btn', x: 101, y: 101, w: 96, h: 40, properties: { text: 'Start' } };
  const { id } = await call('widget_add', button);
  expect(await call('design_autofix')).toMatchObject({ committed: true });
  await page.getByText('Living room').first().waitFor();

  // One undo by the user takes back the whole autofix and nothing more: the button is still there
  // afterwards.
  await page.keyboard.press('Control+z');
  expect(await call('widget_get', { id })).toMatchObject({ x: 101, y: 101 });
  expect(await call('project_save')).toMatchObject({ saved: true });
  expect(await call('build_generate')).toMatchObject({ status: 'succeeded' });
  expect(complaints).toEqual([]);
});

test('a client waits while the user types, then edits beside the field and leaves it alone', async () => {
  const { page, call } = await aClientAtWork();
  await call('project_create', { projectName: 'demo', directory: aTempFolder() });
  const { id } = await call('widget_add', { type: 'lv_btn', x: 16, y: 16 });
  const name = page.getByRole('textbox', { name: 'Name', exact: true });
  // A cursor that rests keeps nobody waiting.
  await name.click();
  await call('widget_add', { type: 'lv_slider', x: 16, y: 100 });
  await page.keyboard.press('Control+a');
  await page.keyboard.type('okay');
  await page.keyboard.press('Enter');
  // The answer holds both edits: the client's position and the name that the user has just
  // entered.
  expect(await call('widget_update', { id, x: 20 })).toMatchObject({ varName: 'okay' });

  const width = page.getByRole('spinbutton', { name: 'Size W' });
  // An emptied field is unfinished typing. The first update is refused because of it, but the next
  // goes through while the field is still empty.
  await width.fill('');
  await expect(call('widget_update', { id, x: 24 })).rejects.toThrow('Retry in a few seconds.');
  await call('widget_update', { id, x: 28 });
  // Nothing clicks the field again, so 60 arrives only if the client's edit left the focus and the
  // empty text alone.
  await page.keyboard.type('60');
  await page.keyboard.press('Enter');
  expect(await call('widget_update', { id, x: 32 })).toMatchObject({ w: 60 });

  await name.fill('half');
  await expect(call('widget_update', { id, x: 36 })).rejects.toThrow('Retry in a few seconds.');
  // The update succeeds, yet the name is still the old one: half is in the field but not entered.
  expect(await call('widget_update', { id, x: 40 })).toMatchObject({ varName: 'okay' });
  // This takes the field away, and nothing typed is lost.
  const other = await call('screen_create');
  await call('screen_set_active', { id: other.id });
  await call('screen_set_active', { id: 'screen' });
  expect(await call('widget_get', { id })).toMatchObject({ varName: 'half' });
});

test('own code outlasts a crash, and a client that then opens, saves and builds', async () => {
  const folder = aTempFolder();
  const ownFile = join(folder, 'demo', 'custom', 'a.c');
  const openCode = async (page: Page) => {
    await page.getByRole('tab', { name: 'Code Preview', exact: true }).click();
    await page.getByRole('button', { name: 'a.c', exact: true }).first().click();
    return page.getByRole('textbox', { name: 'Code' });
  };
  const first = await aClientAtWork(join(folder, 'data'));
  await first.call('project_create', { projectName: 'demo', directory: folder });
  writeFileSync(ownFile, 'int a;\n');
  await (await openCode(first.page)).press('Control+Home');
  await first.page.keyboard.type('int b;');
  // Gives the application time to put the unsaved text somewhere on disk. SIGKILL leaves it no
  // chance to do that at the end.
  await first.page.waitForTimeout(2000);
  first.host.kill('SIGKILL');

  // The second start gets the same data folder as the first, so it can find what the crash left
  // behind.
  const { page, call } = await aClientAtWork(join(folder, 'data'));
  await call('project_open', { path: join(folder, 'demo', 'demo.kzlvgl') });
  const code = await openCode(page);
  expect(await code.inputValue()).toBe('int b;int a;\n');
  await call('project_save');
  // The client's save leaves the user's unsaved code out of the file, although the editor shows
  // it.
  expect(readFileSync(ownFile, 'utf8')).toBe('int a;\n');

  await code.press('Control+Home');
  await page.keyboard.type('int');
  // Not awaited yet, so that the build and the typing overlap. Twelve characters at 200 ms each
  // keep the user busy for about 2.4 seconds.
  const build = call('build_generate');
  await page.keyboard.type(' c, d, e, f;', { delay: 200 });
  expect(await build).toMatchObject({ status: 'succeeded' });
  // All characters stand in one run, so the build neither moved the cursor nor replaced the text.
  expect(await code.inputValue()).toBe('int c, d, e, f;int b;int a;\n');
});

test('a client waits while the user drags, whatever had the focus before', async () => {
  const { page, call } = await aClientAtWork();
  await call('project_create', { projectName: 'demo', directory: aTempFolder() });
  const { id } = await call('widget_add', { type: 'lv_btn', x: 16, y: 16, w: 80, h: 40 });
  const other = await call('screen_create');
  // The click leaves the focus on a tab, so the refusal below cannot come from a text field.
  await page.getByRole('tab', { name: 'Widgets' }).click();
  await page.locator(`[data-widget-overlay="${String(id)}"]`).hover();
  // The button is held down without any movement, and that already has to count as dragging.
  await page.mouse.down();
  await expect(call('screen_set_active', { id: other.id })).rejects.toThrow('dragging');
  await page.mouse.up();
  expect(await call('screen_set_active', { id: other.id })).toMatchObject({ changed: true });
});

test('a name field that the user has just opened stays when a client shows another screen', async () => {
  const { page, call } = await aClientAtWork();
  await call('project_create', { projectName: 'demo', directory: aTempFolder() });
  const { id } = await call('screen_create');
  await page.getByRole('tab', { name: 'Screen', exact: true }).click();
  await page.locator('.screen-row .row-name').first().dblclick();
  // The field is open but nothing has been typed, so the client is not refused. The field must
  // still keep the focus, or the next keys would be lost.
  await call('screen_set_active', { id });
  await page.keyboard.type('first');
  await page.keyboard.press('Enter');
  // The name went to the first screen, whose field was open, and not to the one that the client
  // made active.
  expect(await call('project_get_info')).toMatchObject({ screens: [{ name: 'first' }, { id }] });
});

test('a client can rename what the user has open, and edit beside a window', async () => {
  const { page, call } = await aClientAtWork();
  await call('project_create', { projectName: 'demo', directory: aTempFolder() });
  const { id } = await call('widget_add', { type: 'lv_btn', x: 16, y: 16 });
  await page.getByRole('treeitem').last().click();
  await page.keyboard.press('F2');
  await call('widget_update', { id, varName: 'start' });
  // The field was opened with the old name and never changed. Enter must not write that name over
  // the client's.
  await page.keyboard.press('Enter');
  expect(await call('widget_get', { id })).toMatchObject({ varName: 'start' });

  await page.getByRole('menuitem', { name: /^Help/ }).click();
  await page.getByRole('menuitem', { name: 'About' }).click();
  await page.getByRole('dialog', { name: 'About' }).waitFor();
  // No expectation is needed: a refusal because of the open window would make the call throw.
  await call('widget_update', { id, x: 20 });
});

test('a client sees the design, and nothing that the editor draws around it', async () => {
  const userData = aTempFolder();
  const port = await freePort();
  // Not the first start of all, which asks for the language.
  const storage = { 'kz54-suppressed-warnings': '["languageSelect"]' };
  writeFileSync(join(userData, 'page-storage.json'), JSON.stringify(storage));
  writeFileSync(mcpConfigFile({ userData }), JSON.stringify({ port }));
  // This test opens no page of its own. The host is given a headless browser to open it in.
  const host = spawn(process.execPath, [join('dist', 'host', 'host.js'), '--enable-mcp'], {
    env: {
      ...process.env,
      DISPLAY: ':0',
      TARNWICK_BROWSER: aHeadlessBrowser(),
      TARNWICK_DATA: userData,
      TARNWICK_LVGL_REPO: 'none',
    },
    stdio: 'ignore',
  });
  onTestFinished(async () => {
    host.kill();
    await once(host, 'exit');
  });
  const client = await vi.waitFor(
    () => {
      // The file written above holds only a port, so the token is read anew on each try until the
      // host is up and a connection succeeds.
      const { token } = readMcpConfig(mcpConfigFile({ userData }));
      return connectClient({ url: `http://127.0.0.1:${port}/mcp`, token });
    },
    { timeout: 60_000, interval: 200 },
  );
  // Gives the whole answer, unlike the function of the same name from the helper, because the
  // picture comes in the content and not in the structured part.
  const call = async (name: string, args: Record<string, unknown> = {}) =>
    client.callTool({ name, arguments: args });

  const size = { width: 240, height: 160 };
  await call('project_create', { projectName: 'demo', directory: aTempFolder(), ...size });
  await call('screen_update', { id: 'screen', background: '#FFFFFF' });
  const box = { x: 80, y: 60, w: 80, h: 20 };
  await call('widget_add', { type: 'lv_label', ...box, properties: { text: 'Hello' } });
  // Its instance is selected, and has a line around it.
  await call('component_create', { name: 'Greeting', widgets: ['ui_screen_Label_1'] });
  const { content } = await call('canvas_screenshot');
  const picture = (content as { readonly data?: string }[]).find(({ data }) => data)?.data ?? '';
  // Without alpha each pixel takes three bytes, which the offset below counts on: pixel 80, 60 in
  // a picture 240 wide starts at 3 * (60 * 240 + 80), which is 43440.
  const { data, info } = await sharp(Buffer.from(picture, 'base64'))
    .removeAlpha()
    .raw()
    .toBuffer({ resolveWithObject: true });

  // Every pixel is sorted by whether it lies in the label's box, which covers x 80 to 159 and y 60
  // to 79, and its colour is kept as one number.
  const colours = { inside: new Set<number>(), outside: new Set<number>() };
  for (let y = 0; y < info.height; y++) {
    for (let x = 0; x < info.width; x++) {
      const isInside = x >= box.x && x < box.x + box.w && y >= box.y && y < box.y + box.h;
      const colour = data.readUIntBE(3 * (y * info.width + x), 3);
      colours[isInside ? 'inside' : 'outside'].add(colour);
    }
  }
  expect(info).toMatchObject(size);
  // Smoothed letters bring shades between text and background, hence more than two colours.
  // Outside there may be only the background: a single pixel of a selection line would make a
  // second colour.
  expect(colours.inside.size).toBeGreaterThan(2);
  expect(colours.outside.size).toBe(1);
});

/** The application with its page open, and a client that may do everything. */
async function aClientAtWork(userData = aTempFolder()) {
  // A test that passes the folder of an earlier call starts the application again with the same
  // data. By default each call gets a folder of its own.
  const { address, host } = await startBuiltApplication(userData);
  const page = await (await startTestBrowser()).newPage();
  const complaints: string[] = [];
  // Listens before the page is opened, so that errors while it loads are caught too.
  page.on('console', (line) => line.type() === 'error' && complaints.push(line.text()));
  await openInEnglish(page, address);
  const port = await freePort();
  const answer = await page.evaluate((port) => api.mcpSetConfig({ enabled: true, port }), port);
  if (!answer.success) throw new Error(answer.error);

  const client = await connectClient(answer.status);
  const call = async (name: string, args: Record<string, unknown> = {}) => {
    const { isError, structuredContent } = await client.callTool({ name, arguments: args });
    // A failed tool comes back as a normal result. Throwing turns each plain call in the tests
    // into a check, and lets them expect a refusal with rejects.
    if (isError) throw new Error(`${name}: ${JSON.stringify(structuredContent)}`);
    return structuredContent as Record<string, unknown>;
  };
  return { page, host, call, complaints };
}
