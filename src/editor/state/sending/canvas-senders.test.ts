import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { CanvasCommand } from '../../../bridge/canvas-operations.ts';
import { createDebouncedSender, createFrameBatchedSender } from './canvas-senders.ts';
import { afterMs } from './schedules.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const move = (widgetId: string, x: number) =>
  ({ type: 'SET_POSITION', widgetId, x, y: 0 }) satisfies CanvasCommand;
const type = (text: string) => ({ type: 'SET_TEXT', widgetId: 'a', text }) satisfies CanvasCommand;
const range: CanvasCommand = { type: 'SET_RANGE', widgetId: 'a', min: 0, max: 9 };
const deletion: CanvasCommand = { type: 'DELETE_WIDGET', widgetId: 'a' };

test('a frame brings the last place of every widget in one batch', () => {
  const sendOne = vi.fn();
  const sendBatch = vi.fn();
  const sender = createFrameBatchedSender({ schedule: afterMs(16), sendOne, sendBatch });
  [move('a', 1), move('b', 2), move('a', 3)].forEach(sender.send);
  expect(sendBatch).not.toHaveBeenCalled();
  vi.advanceTimersByTime(16);
  vi.advanceTimersByTime(16);
  expect(sendBatch.mock.calls).toEqual([[[move('a', 3), move('b', 2)]]]);

  [move('a', 4), deletion].forEach(sender.send);
  vi.advanceTimersByTime(16);
  expect(sendBatch.mock.calls.slice(1)).toEqual([[[move('a', 4)]]]);
  expect(sendOne.mock.calls).toEqual([[deletion]]);
  expect(sendBatch.mock.invocationCallOrder[1]).toBeLessThan(
    sendOne.mock.invocationCallOrder[0] ?? 0,
  );

  sender.send(move('a', 5));
  sender.dispose();
  vi.advanceTimersByTime(16);
  expect(sendBatch).toHaveBeenCalledTimes(2);
});

test('a text goes out when typing pauses, or before a command that it must not follow', () => {
  const sendOne = vi.fn();
  const sender = createDebouncedSender({
    sendOne,
    schedule: afterMs(100),
  });
  for (const text of ['A', 'AB', 'ABC']) {
    sender.send(type(text));
    vi.advanceTimersByTime(99);
  }
  expect(sendOne).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  [type('X'), range].forEach(sender.send);
  vi.runAllTimers();
  expect(sendOne.mock.calls).toEqual([[type('ABC')], [type('X')], [range]]);
});
