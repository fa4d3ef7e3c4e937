/*
 * Checks the built host and its page from outside, with a browser and, in one test, a second
 * server. The tests cover what the page keeps from one start to the next, how it is opened from a
 * foreign link, and that a script put into it does not run. The global hostWindow serves as the
 * sign that the page's own code has run.
 */
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { expect, onTestFinished, test } from 'vitest';
import packageFile from '../../package.json' with { type: 'json' };
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
import './page-connection.ts';

test('the page reaches the host, and finds its storage again behind another port', async () => {
  const userData = aTempFolder();
  const browser = await startTestBrowser();

  // Each call starts another host on the same user data, as when the user starts the program
  // again. The listeners are added before the page loads, so that errors while loading count too.
  const openPage = async () => {
    const { address, host } = await startBuiltApplication(userData);
    const page = await browser.newPage();
    const errors: string[] = [];
    page.on('pageerror', ({ message }) => errors.push(message));
    page.on('console', (line) => line.type() === 'error' && errors.push(line.text()));
    await page.goto(address);
    await page.waitForFunction(() => 'hostWindow' in globalThis);
    return { page, host, errors };
  };

  const first = await openPage();
  expect(await first.page.evaluate(() => api.getVersion())).toBe(packageFile.version);
  await first.page.evaluate(() => localStorage.setItem('kz54-theme', 'blue'));
  expect(first.errors).toEqual([]);
  await first.page.evaluate(() => api.forceCloseWindow());
  // Closing the window has to end the host by itself: exit code 0, and no signal.
  expect(await once(first.host, 'exit')).toEqual([0, null]);

  const second = await openPage();
  // A browser keeps localStorage for each origin, and the port is part of that. With another port
  // "blue" can't come from the browser's own store, so the host must have kept it.
  expect(new URL(second.page.url()).port).not.toBe(new URL(first.page.url()).port);
  expect(await second.page.evaluate(() => localStorage.getItem('kz54-theme'))).toBe('blue');
});

test('the page opens from a link, and no other server learns how', async () => {
  const { address } = await startBuiltApplication(aTempFolder());
  const cookies: unknown[] = [];
  const other = createServer(({ headers }, response) => {
    cookies.push(headers.cookie);
    response.writeHead(200, { 'Content-Type': 'text/html' }).end(`<a href="${address}">Open</a>`);
  });
  // With port 0 the system picks a free one, which is read from the address afterwards.
  await once(other.listen(0, '127.0.0.1'), 'listening');
  onTestFinished(() => void other.close());
  const { port } = other.address() as AddressInfo;

  const page = await (await startTestBrowser()).newPage();
  await page.goto(`http://localhost:${port}`);
  await page.getByRole('link').click();
  await page.waitForFunction(() => 'hostWindow' in globalThis);
  await page.reload();
  await page.waitForFunction(() => 'hostWindow' in globalThis);
  expect(await page.evaluate(() => api.getVersion())).toBe(packageFile.version);
  await page.goto(`http://127.0.0.1:${port}`);
  // A set, as the browser may send any number of requests. It also fails when there was none.
  expect(new Set(cookies)).toEqual(new Set([undefined]));
});

test('the page runs no code but its own', async () => {
  const { address } = await startBuiltApplication(aTempFolder());
  const page = await (await startTestBrowser()).newPage();
  await page.goto(address);
  // An inline script runs as soon as it is added, if the page allows it, so the answer is known
  // without waiting.
  const wasRun = await page.evaluate(() => {
    const script = document.createElement('script');
    script.text = 'globalThis.wasRun = true';
    document.head.append(script);
    return 'wasRun' in globalThis;
  });
  expect(wasRun).toBe(false);
});
