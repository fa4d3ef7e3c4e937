import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { join } from 'node:path';
import { type Browser, chromium } from 'playwright-core';
import { onTestFinished } from 'vitest';
import { findBrowser } from '../platform/shell/find-browser.ts';

export interface BuiltApplication {
  /** Opens the editor page once. */
  readonly address: string;
  readonly host: ChildProcess;
}

/** Starts the built host as on a machine without a display. It ends with the test. */
export async function startBuiltApplication(userData: string): Promise<BuiltApplication> {
  const program = join(import.meta.dirname, '..', '..', 'dist', 'host', 'host.js');
  const host = spawn(process.execPath, [program], {
    env: { ...process.env, DISPLAY: '', WAYLAND_DISPLAY: '', TARNWICK_DATA: userData },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  onTestFinished(() => void host.kill());

  let printed = '';
  for (;;) {
    printed += String(await once(host.stdout, 'data'));
    const address = /http:\S+/.exec(printed)?.[0];
    if (address) return { address, host };
  }
}

/** The browser that the application would use, without a window. It ends with the test. */
export async function startTestBrowser(): Promise<Browser> {
  const browser = await chromium.launch({ executablePath: findBrowser(process.env) });
  onTestFinished(() => browser.close());
  return browser;
}
