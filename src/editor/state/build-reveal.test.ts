import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { buildRevealStore } from './build-reveal.ts';

beforeEach(() => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
});

const { start, finish, setEnabled } = buildRevealStore.getState();
const hidden = () => [...buildRevealStore.getState().hiddenIds];
const ids = Array.from({ length: 12 }, (_, index) => `w${index}`);

test('new widgets appear one after the other, all of them in a second and a half', () => {
  start(ids);
  expect(hidden()).toEqual(ids.slice(2));
  vi.advanceTimersByTime(1500);
  expect(hidden()).toEqual([]);
});

test('whoever is in a hurry sees them at once, as does who wants no show', () => {
  start(ids);
  finish();
  expect(hidden()).toEqual([]);
  start(['alone']);
  expect(hidden()).toEqual([]);
  setEnabled(false);
  start(ids);
  expect(hidden()).toEqual([]);
});
