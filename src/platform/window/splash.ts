import type { ShellWindow } from '../shell/shell.ts';

const minimumSplashMs = 3200;

const progressSchedule = [
  { afterMs: 200, percent: 10 },
  { afterMs: 700, percent: 30 },
  { afterMs: 1300, percent: 55 },
  { afterMs: 2000, percent: 80 },
  { afterMs: 2600, percent: 100 },
] as const;

/** Fills the splash page, and is over when the user had time to see it. */
export async function showSplash(window: ShellWindow, version: string): Promise<void> {
  const steps = progressSchedule.map(async ({ afterMs, percent }) => {
    await sleep(afterMs);
    await window.call('setProgress', percent);
  });
  try {
    await Promise.all([window.call('setVersion', version), ...steps, sleep(minimumSplashMs)]);
  } catch {
    // A shell without a window of its own, or one that has gone: there is nothing to wait for.
  }
}

// Node's own `setTimeout` of promises would not follow the clock of the tests.
const sleep = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
