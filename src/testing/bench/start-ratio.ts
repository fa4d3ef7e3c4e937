/*
 * Measures how much longer the application takes to start than a bare browser that shows one
 * button from a local server. The caller passes `isPainted` or `isUsable`, which run in the page
 * and give a time since 1970, so that a `Date.now()` taken here can be subtracted from it. `load`
 * opens the address, waits for that time and closes the browser, so each measurement gets a fresh
 * one. The user data folder and the button's server are shared by the measurements and removed
 * after them.
 */
import { once } from 'node:events';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium, type Page } from 'playwright-core';
import { findBrowser } from '../../platform/shell/find-browser.ts';
import { startHost } from '../start-host.ts';
import { inTime } from './in-time.ts';
import { ratioOfTimes } from './ratio.ts';

/** When the page can be seen, in ms since 1970. */
export const isPainted = (): Promise<number> =>
  new Promise((resolve) => {
    // A list may hold only other paint entries, such as `first-paint`. The promise then waits for
    // a later list.
    const onPaint = (list: Pick<PerformanceObserverEntryList, 'getEntriesByName'>) => {
      const [paint] = list.getEntriesByName('first-contentful-paint');
      if (paint) resolve(performance.timeOrigin + paint.startTime);
    };
    // `buffered` also delivers a paint from before this script ran. Without it, a page that was
    // already painted would never resolve.
    new PerformanceObserver(onPaint).observe({ type: 'paint', buffered: true });
  });

/** When its buttons do something, too. */
export const isUsable = (): Promise<number> =>
  new Promise((resolve) => {
    const look = () => {
      if (document.querySelector('button') && !document.querySelector('[inert]')) {
        resolve(performance.timeOrigin + performance.now());
      } else requestAnimationFrame(look);
    };
    look();
  });

/**
 * Both start a browser of their own. As in the application, ours starts as soon as the server
 * listens, and the host loads its services meanwhile. The splash page's time doesn't count.
 */
export async function startRatio(isReady: () => Promise<number>): Promise<number> {
  const userData = mkdtempSync(join(tmpdir(), 'tarnwick-bench-'));
  // Not the first start of all, which asks for the language.
  writeFileSync(
    join(userData, 'page-storage.json'),
    JSON.stringify({ 'kz54-suppressed-warnings': '["languageSelect"]' }),
  );
  // It needs a button, as `isUsable` would otherwise look for one until the time runs out.
  const emptyPage = createServer((_, response) =>
    response.writeHead(200, { 'Content-Type': 'text/html' }).end('<button>Start'),
  );
  await once(emptyPage.listen(0, '127.0.0.1'), 'listening');
  const { port } = emptyPage.address() as AddressInfo;
  try {
    return await ratioOfTimes(
      async () => {
        const start = Date.now();
        let onFirstWords = () => {};
        // The executor runs at once, so `onFirstWords` already resolves `speaks` when it is handed
        // to `startHost` below.
        const speaks = new Promise<void>((resolve) => (onFirstWords = resolve));
        const [page, { address, host }] = await Promise.all([
          speaks.then(openBrowser),
          startHost(userData, { onFirstWords }),
        ]);
        try {
          return (await load(page, address, isReady)) - start;
        } finally {
          host.kill('SIGKILL');
        }
      },
      async () => {
        const start = Date.now();
        return (await load(await openBrowser(), `http://127.0.0.1:${port}`, isReady)) - start;
      },
    );
  } finally {
    emptyPage.close();
    rmSync(userData, { recursive: true, force: true });
  }
}

async function openBrowser(): Promise<Page> {
  const browser = await chromium.launch({ executablePath: findBrowser(process.env) });
  return browser.newPage();
}

async function load(page: Page, address: string, isReady: () => Promise<number>): Promise<number> {
  try {
    // `commit` returns before the page has loaded, so waiting for the load adds nothing to the
    // time. `evaluate` then sends the source of `isReady` to the page, which is why that function
    // can't use anything from this module.
    await page.goto(address, { waitUntil: 'commit' });
    return await inTime(60_000, page.evaluate(isReady));
  } finally {
    await page.context().browser()?.close();
  }
}
