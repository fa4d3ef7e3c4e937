/*
 * Runs the splash schedule on fake timers, so that seconds pass at once and each step can be
 * checked to the millisecond. The second test doesn't move the clock at all: it can end only
 * because a failing call breaks off the waiting.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { fakeWindow } from '../../testing/fake-shell.ts';
import { addressShell } from '../shell/address-shell.ts';
import { showSplash } from './splash.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('the bar fills on its schedule, and stays for a moment when it is full', async () => {
  const window = fakeWindow();
  const over = vi.fn();
  void showSplash(window, '1.2.3').then(over);

  await vi.advanceTimersByTimeAsync(1300);
  expect(window.log).toEqual([
    'open splash',
    'setVersion "1.2.3"',
    'setProgress 10',
    'setProgress 30',
    'setProgress 55',
  ]);
  // 1300 + 1899 = 3199 ms: the bar is full since 2600, but one millisecond of the minimum of 3200
  // is left.
  await vi.advanceTimersByTimeAsync(1899);
  expect(window.log.at(-1)).toBe('setProgress 100');
  expect(over).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(over).toHaveBeenCalled();
});

test('without a window nobody waits for the splash page', async () => {
  const { options } = fakeWindow();
  await showSplash(await addressShell(() => {})(options), '1.2.3');
});
