import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { findBrowser } from '../../platform/shell/find-browser.ts';
import { startHost } from '../start-host.ts';
import { ratio } from './ratio.ts';

/** Both start a browser of their own; ours starts the host before and waits for the editor. */
export async function startRatio(): Promise<number> {
  const userData = mkdtempSync(join(tmpdir(), 'tarnwick-bench-'));
  try {
    return await ratio(
      async () => {
        const { address, host } = await startHost(userData);
        await paint(address);
        host.kill('SIGKILL');
      },
      () => paint('data:text/html,<button>'),
    );
  } finally {
    rmSync(userData, { recursive: true, force: true });
  }
}

async function paint(address: string): Promise<void> {
  const browser = await chromium.launch({ executablePath: findBrowser(process.env) });
  const page = await browser.newPage();
  await page.goto(address, { waitUntil: 'commit' });
  await page.locator('button').first().waitFor();
  await page.evaluate(() => new Promise(requestAnimationFrame));
  // Not part of the picture.
  void browser.close();
}
