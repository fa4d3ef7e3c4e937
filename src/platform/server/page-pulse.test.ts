/*
 * Drives PagePulse with fake timers, so that its one-second beats pass at once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { PagePulse } from './page-pulse.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('a page hangs when it misses five beats, and runs again with its next answer', () => {
  const told: string[] = [];
  const pulse = new PagePulse(
    () => {},
    (isHanging) => told.push(isHanging ? 'hangs' : 'runs'),
  );
  vi.advanceTimersByTime(5000);
  pulse.answered();
  vi.advanceTimersByTime(5000);
  expect(told).toEqual([]);

  // The count stands at five, so the first of these twenty beats reports the hang and the others
  // add no second report.
  vi.advanceTimersByTime(20_000);
  expect(told).toEqual(['hangs']);
  pulse.answered();
  pulse.answered();
  expect(told).toEqual(['hangs', 'runs']);
  pulse.stop();
});
