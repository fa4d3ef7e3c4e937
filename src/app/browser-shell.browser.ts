/*
 * Opens a real headless browser through the shell and checks both directions: what the host asks
 * of the window, and what the window reports back. A small local server delivers the page, whose
 * script offers the functions that the tests call by name. The callbacks of the shell write into
 * one list of events, which `happens` compares and then empties, so a test has to expect the
 * events in the order in which they come.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { browserShell } from '../platform/shell/browser-shell.ts';
import { tooLate } from '../platform/shell/shell.ts';
import { aHeadlessBrowser } from '../testing/headless-browser.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

/**
 * The focus in the text field is what the edit commands need. The beforeunload handler makes the
 * page object to being left, for the second test.
 */
const content = `<textarea autofocus>text</textarea>
<script>
  const add = (a, b) => a + b;
  const openLink = (address) => void open(address);
  const reload = () => location.reload();
  const clipboard = () => navigator.clipboard.readText();
  const typed = () => document.querySelector('textarea').value;
  addEventListener('beforeunload', (event) => event.preventDefault());
</script>`;

async function aBrowserWindow() {
  const server = createServer((_, response) =>
    response.writeHead(200, { 'Content-Type': 'text/html' }).end(content),
  );
  // Port 0 lets the system choose a free one, which is known once the server listens. So the
  // address is read after this.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  const url = `http://127.0.0.1:${(server.address() as AddressInfo).port}/`;

  const events: string[] = [];
  // The function given to the promise runs at once, so the real resolve is in place before the
  // window opens.
  let isGone = () => {};
  const gone = new Promise<void>((resolve) => {
    isGone = resolve;
  });
  const window = await browserShell(aHeadlessBrowser())({
    url,
    place: { x: 10, y: 20, width: 600, height: 400 },
    dataDir: join(aTempFolder(), 'data'),
    onCloseAsked: () => events.push('close asked'),
    onModeChanged: (mode) => events.push(mode),
    onLinkOpened: (address) => events.push(address),
    onPageDied: (reason) => events.push(`page ${reason}`),
    onGone(cause) {
      events.push(`window ${cause}`);
      isGone();
    },
  });
  // A test may have closed the window itself. Then `gone` is settled already and the wait ends at
  // once.
  onTestFinished(async () => {
    await window.close().catch(tooLate);
    await gone;
  });
  // Compares the whole list, so an event that nobody expected fails the test as well. Setting the
  // length to 0 keeps the array that the callbacks write to.
  const happens = async (event: string) => {
    await vi.waitFor(() => expect(events).toEqual([event]), { timeout: 30_000 });
    events.length = 0;
  };
  return { window, url, happens };
}

test('the host moves the window, calls the page and edits in it', async () => {
  const { window, happens } = await aBrowserWindow();
  expect(await window.place()).toEqual({ x: 10, y: 20, width: 600, height: 400, mode: 'normal' });
  await window.move({ x: 30, width: 500 });
  expect(await window.place()).toMatchObject({ x: 30, y: 20, width: 500, height: 400 });
  await window.setMode('maximised');
  await happens('maximised');

  // The quote and the line break would end a string literal if the arguments reached the script
  // unescaped.
  expect(await window.call('add', 'ü', "'\n")).toBe("ü'\n");
  await expect(window.call('subtract')).rejects.toThrow('subtract is not defined');

  // The first paste replaces the selected text with itself, and the second adds it at the caret:
  // 'text' becomes 'texttext'.
  for (const command of ['select-all', 'copy', 'paste', 'paste'] as const) {
    await window.edit(command);
  }
  expect(await window.call('typed')).toBe('texttext');
  expect(await window.call('clipboard')).toBe('text');

  // A PNG has its width at byte 16 and its height at byte 20, as big-endian numbers of 32 bits.
  const picture = Buffer.from(await window.capture({ x: 0, y: 0, width: 30, height: 20 }));
  expect([picture.readUInt32BE(16), picture.readUInt32BE(20)]).toEqual([30, 20]);
});

test('the host hears what happens to the window, and decides about its end', async () => {
  const { window, url, happens } = await aBrowserWindow();
  await window.call('openLink', 'https://lvgl.invalid/');
  await happens('https://lvgl.invalid/');

  // The page refuses to be left. Only an attempt to close the window is worth a word.
  await window.call('reload');
  await window.call('close');
  await happens('close asked');

  // Not awaited, because this address kills the page while it loads. The same window can load the
  // real page afterwards, and its text field starts anew.
  window.load('chrome://crash').catch(tooLate);
  await happens('page crashed');
  await window.load(url);
  expect(await window.call('typed')).toBe('text');

  // When the host closes the window, the page isn't asked: 'window closed' has to be the sole
  // event.
  await window.close();
  await happens('window closed');
});
