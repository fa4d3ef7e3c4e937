import { once } from 'node:events';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { watch } from 'node:fs/promises';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium, type Page } from 'playwright-core';
import { findBrowser } from '../../platform/shell/find-browser.ts';
import { startHost } from '../start-host.ts';
import { ratio } from './ratio.ts';

/**
 * Both start a browser of their own. As in the application, ours starts as soon as the server
 * listens, and the host loads its services meanwhile. The splash page's time doesn't count.
 */
export async function startRatio(): Promise<number> {
  const userData = mkdtempSync(join(tmpdir(), 'tarnwick-bench-'));
  // Not the first start of all, which asks for the language.
  writeFileSync(
    join(userData, 'page-storage.json'),
    JSON.stringify({ 'kz54-suppressed-warnings': '["languageSelect"]' }),
  );
  const emptyPage = createServer((_, response) =>
    response.writeHead(200, { 'Content-Type': 'text/html' }).end('<button>'),
  );
  await once(emptyPage.listen(0, '127.0.0.1'), 'listening');
  const { port } = emptyPage.address() as AddressInfo;
  try {
    return await ratio(
      async () => {
        const started = startHost(userData);
        await serverListens(userData);
        const page = await openBrowser();
        const { address, host } = await started;
        await paint(page, address);
        host.kill('SIGKILL');
      },
      async () => paint(await openBrowser(), `http://127.0.0.1:${port}`),
    );
  } finally {
    emptyPage.close();
    rmSync(userData, { recursive: true, force: true });
  }
}

/** Its port is written down then. */
async function serverListens(userData: string): Promise<void> {
  for await (const { filename } of watch(userData)) if (filename === 'server-port') return;
}

async function openBrowser(): Promise<Page> {
  const browser = await chromium.launch({ executablePath: findBrowser(process.env) });
  return browser.newPage();
}

async function paint(page: Page, address: string): Promise<void> {
  await page.goto(address, { waitUntil: 'commit' });
  await page.locator('button').first().waitFor();
  await page.evaluate(() => new Promise(requestAnimationFrame));
  // Not part of the picture.
  void page.context().browser()?.close();
}
