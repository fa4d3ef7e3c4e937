import { type Browser, chromium } from 'playwright-core';
import { onTestFinished } from 'vitest';
import { findBrowser } from '../platform/shell/find-browser.ts';
import { type StartedHost, startHost } from './start-host.ts';

/** Starts the built host as on a machine without a display. It ends with the test. */
export async function startBuiltApplication(userData: string): Promise<StartedHost> {
  const started = await startHost(userData);
  onTestFinished(() => void started.host.kill());
  return started;
}

/** The browser that the application would use, without a window. It ends with the test. */
export async function startTestBrowser(): Promise<Browser> {
  const browser = await chromium.launch({ executablePath: findBrowser(process.env) });
  onTestFinished(() => browser.close());
  return browser;
}
