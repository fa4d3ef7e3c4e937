/*
 * Starts the browser as a child process and attaches to its first page over two pipes. The window
 * and the event reports share that connection. The exit of the process is what tells that the
 * window has gone.
 */
import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import type { Readable, Writable } from 'node:stream';
import { browserFlags } from './browser-flags.ts';
import { attachToPage, type BrowserPage, startEvents } from './browser-page.ts';
import { browserWindow } from './browser-window.ts';
import { DebuggingPipe } from './debugging-pipe.ts';
import type { OpenShell, ShellOptions } from './shell.ts';
import { reportWindowEvents } from './window-events.ts';

/** Starts a Chromium, Chrome or Edge that the user already has, as a window without tabs. */
export const browserShell =
  (program: string): OpenShell =>
  async (options) => {
    const browser = await start(program, browserFlags(options));
    // Chromium reads commands from descriptor 3 and writes answers and events to 4.
    const [, , , toBrowser, fromBrowser] = browser.stdio;
    const pipe = new DebuggingPipe(toBrowser as Writable, fromBrowser as Readable);
    const target = await attachToPage(pipe);
    const window = await browserWindow(target, program);
    reportWindowEvents(target, options, async () => (await window.place()).mode);
    // Comes after the listeners are in place: a page that has loaded already reports it just once.
    await Promise.all([startEvents(target), allowClipboard(target, options)]);
    browser.once('exit', (code) => options.onGone?.(code === 0 ? 'closed' : 'crashed'));
    return window;
  };

const allowClipboard = ({ browser }: BrowserPage, { url }: ShellOptions) =>
  browser('Browser.grantPermissions', {
    origin: new URL(url).origin,
    permissions: ['clipboardReadWrite', 'clipboardSanitizedWrite'],
  });

async function start(program: string, flags: readonly string[]): Promise<ChildProcess> {
  const browser = spawn(program, flags, {
    stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'],
    // In a process group of its own: Ctrl+C in the terminal is meant for the host.
    detached: process.platform !== 'win32',
  });
  // Rejects when the program can't be started, as once() turns an 'error' event into a rejection.
  await once(browser, 'spawn');
  return browser;
}
