/*
 * Drives the main window through a fake shell. aWindow opens the splash page and returns the
 * window together with the options it was opened with, as `user`: calling one of those callbacks
 * stands for something that the user or the browser did. The results show in the window's log, the
 * events of a fake page, the crash log and `gone`.
 */
import { expect, test, vi } from 'vitest';
import { connectFakePage } from '../../testing/fake-page.ts';
import { fakeShell, type ShellScript } from '../../testing/fake-shell.ts';
import { fakeSystem } from '../../testing/fake-system.ts';
import type { AppLogEntry } from '../log/log-line.ts';
import { HostBridge } from '../server/host-bridge.ts';
import { bringToFront, openEditor, openSplashWindow, requestClose } from './main-window.ts';

async function aWindow(script?: ShellScript) {
  const shell = fakeShell(script);
  const system = fakeSystem();
  const log: AppLogEntry[] = [];
  const gone: string[] = [];
  // Only writeSync fills `log`, so it holds crash reports and nothing that the bridge writes.
  const appLog = { write: () => {}, writeSync: (entry: AppLogEntry) => void log.push(entry) };
  const bridge = new HostBridge(appLog);
  let pages = 0;
  // Counts up at each call, so 'page1' in a log means that it was the first address asked for.
  const server = { splashAddress: 'splash', newPageAddress: () => `page${++pages}` };

  await openSplashWindow({
    openShell: shell.open,
    dataDir: '/data',
    server,
    bridge,
    system,
    appLog,
    onGone: (cause) => gone.push(cause),
  });
  const [window] = shell.windows;
  if (!window) throw new Error('no window');
  return { window, user: window.options, server, bridge, system, log, gone };
}

test('the splash page lies in the middle of the display, and so does the editor after it', async () => {
  // The splash page is 900 wide, so x is 100 + (1400 - 900) / 2 = 350; the editor is 1280 wide,
  // which gives 100 + (1400 - 1280) / 2 = 160. Both heights are cut to the 400 that there are.
  const workArea = { x: 100, y: 0, width: 1400, height: 400 };
  const { window, server } = await aWindow({ workArea });
  expect(await window.place()).toMatchObject({ x: 350, y: 0, width: 900, height: 400 });

  await openEditor(window, server);
  expect(await window.place()).toMatchObject({ x: 160, y: 0, width: 1280, height: 400 });
  expect(window.log).toEqual(['open splash', 'load page1']);
});

test('the page decides about closing, as long as there is one', async () => {
  const { window, user, bridge, gone } = await aWindow();
  const page = connectFakePage(bridge);

  // The window's own close button and requestClose take the same way: with a page connected they
  // only send an event, and the window stays.
  user.onCloseAsked?.();
  requestClose(window, bridge);
  expect(page.takeEvents()).toEqual([['onCloseRequested'], ['onCloseRequested']]);
  expect(gone).toEqual([]);

  page.leave();
  // Without a page there is nobody to ask, so the window closes itself.
  user.onCloseAsked?.();
  expect(gone).toEqual(['closed']);
});

test('a page that died is written down and loaded again', async () => {
  const { window, user, log } = await aWindow();
  user.onPageDied?.('crashed', 5);
  // The reload comes after a pause of 500 ms on a real timer, so the check has to wait for it.
  await vi.waitFor(() => expect(window.log.at(-1)).toBe('load page1'));
  expect(log).toMatchObject([{ message: 'render-process-gone: reason=crashed exitCode=5' }]);
});

test('what the page wants to open goes to the system', async () => {
  const { user, system } = await aWindow();
  user.onLinkOpened?.('https://lvgl.io');
  expect(system.opened).toEqual(['https://lvgl.io']);
});

test('a minimised window comes back before it gets the focus', async () => {
  const { window } = await aWindow();
  await window.setMode('minimised');
  await bringToFront(window);
  expect((await window.place()).mode).toBe('normal');
  // Focus as the last entry shows that the mode was changed before it.
  expect(window.log.at(-1)).toBe('focus');
});
