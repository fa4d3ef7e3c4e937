/*
 * Plays a hanging page with a fake shell for the question and a separate fake window for the
 * editor. aHangingPage reports the hang at once; the tests then settle the question by an answer,
 * by recovery or by the page leaving, and read the logs of both windows.
 */
import { setImmediate as nextTurn } from 'node:timers/promises';
import { expect, test, vi } from 'vitest';
import { connectFakePage } from '../../testing/fake-page.ts';
import { fakeShell, fakeWindow } from '../../testing/fake-shell.ts';
import type { AppLogEntry } from '../log/log-line.ts';
import { HostBridge } from '../server/host-bridge.ts';
import { hangingPageWatch } from './hanging-page.ts';

function aHangingPage(answer: unknown) {
  const log: AppLogEntry[] = [];
  const appLog = { write: (entry: AppLogEntry) => void log.push(entry) };
  const bridge = new HostBridge(appLog);
  const page = connectFakePage(bridge);
  const window = fakeWindow();
  const shell = fakeShell({ answer: () => answer });
  const onHanging = hangingPageWatch({
    bridge,
    window,
    openShell: shell.open,
    address: 'question',
    dataDir: '/question',
    uiLanguage: () => 'en-US',
    appLog,
  });
  onHanging(true);
  // The question opens only after some awaits, so `windows[0]` may be missing at first and the
  // check is repeated until the question has been closed.
  const isOver = () => vi.waitFor(() => expect(shell.windows[0]?.log.at(-1)).toBe('close'));
  return { window, page, onHanging, isOver, log };
}

/**
 * Never settles, so only the abort can end the question.
 */
const noAnswer = new Promise(() => {});

test.each([
  { answer: true, end: 'close' },
  { answer: false, end: 'open splash' },
])('the user decides whether a hanging page is closed: $answer', async ({ answer, end }) => {
  const { window, isOver } = aHangingPage(answer);
  await isOver();
  // The question closes before the editor does. One more turn lets offerToClose act on the answer.
  await nextTurn();
  expect(window.log.at(-1)).toBe(end);
});

test('the question goes away when the page runs again, or has gone', async () => {
  const recovering = aHangingPage(noAnswer);
  recovering.onHanging(false);
  await recovering.isOver();
  expect(recovering.log.map(({ level, message }) => `${level}: ${message}`)).toEqual([
    'warn: window unresponsive',
    'info: window responsive again',
  ]);

  const dying = aHangingPage(noAnswer);
  dying.page.leave();
  await dying.isOver();
  // A page that has gone takes the question with it, but the editor window stays open.
  expect(dying.window.log).toEqual(['open splash']);
});
