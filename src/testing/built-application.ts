import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { type Browser, chromium } from 'playwright-core';
import { onTestFinished } from 'vitest';
import { findBrowser } from '../platform/shell/find-browser.ts';
import { type HostOptions, type StartedHost, startHost } from './start-host.ts';

/** Starts the built host. It ends with the test. */
export async function startBuiltApplication(
  userData: string,
  options?: HostOptions,
): Promise<StartedHost> {
  const started = await startHost(userData, options);
  onTestFinished(() => void started.host.kill());
  return started;
}

/** The browser that the application would use, without a window. It ends with the test. */
export async function startTestBrowser(env: Record<string, string> = {}): Promise<Browser> {
  const browser = await chromium.launch({
    executablePath: findBrowser(process.env),
    env: { ...process.env, ...env },
  });
  onTestFinished(() => browser.close());
  return browser;
}

/** A screen that nobody sees, for programs that open windows. Gives its name. */
export async function aDisplay(): Promise<string> {
  const server = spawn('Xvfb', ['-displayfd', '1', '-screen', '0', '1280x800x24'], {
    stdio: ['ignore', 'pipe', 'ignore'],
  });
  onTestFinished(() => void server.kill());
  return `:${String(await once(server.stdout, 'data')).trim()}`;
}
