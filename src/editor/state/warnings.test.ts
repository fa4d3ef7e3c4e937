import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  checkWidgetCountWarning,
  clearSuppressedWarnings,
  listSuppressedWarnings,
  setWarningSuppressed,
  setWidgetCountWarningHandler,
  withoutWidgetCountWarning,
} from './warnings.ts';

const storage = new Map<string, string>();

beforeEach(() => {
  storage.clear();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => storage.get(key) ?? null,
    setItem: (key: string, value: string) => storage.set(key, value),
  });
});

afterEach(() => {
  vi.unstubAllGlobals();
  setWidgetCountWarningHandler(undefined);
});

test('warnings are turned off for good, one by one, and back on together', () => {
  setWarningSuppressed('languageSelect', true);
  setWarningSuppressed('gifMemory', true);
  setWarningSuppressed('widgetCountHigh', true);
  setWarningSuppressed('widgetCountHigh', false);
  expect(listSuppressedWarnings()).toEqual(['gifMemory', 'languageSelect']);
  clearSuppressedWarnings();
  expect(listSuppressedWarnings()).toEqual([]);
});

test.each([
  ['["nonsense","widgetCountHigh"]', ['widgetCountHigh']],
  ['{"widgetCountHigh":true}', []],
  ['widgetCountHigh', []],
])('stored warnings %s read as %j', (stored, expected) => {
  storage.set('kz54-suppressed-warnings', stored);
  expect(listSuppressedWarnings()).toEqual(expected);
});

test('a page without storage has all warnings on', () => {
  vi.stubGlobal('localStorage', undefined);
  setWarningSuppressed('gifMemory', true);
  expect(listSuppressedWarnings()).toEqual([]);
});

test('too many widgets are told of once, when the limit is passed', () => {
  const warn = vi.fn();
  setWidgetCountWarningHandler(warn);
  withoutWidgetCountWarning(() => checkWidgetCountWarning(0, 200));
  expect(() => withoutWidgetCountWarning(() => expect.fail())).toThrow();
  checkWidgetCountWarning(99, 100);
  checkWidgetCountWarning(100, 101);
  checkWidgetCountWarning(101, 102);
  expect(warn.mock.calls).toEqual([[101]]);
  setWarningSuppressed('widgetCountHigh', true);
  checkWidgetCountWarning(100, 101);
  expect(warn).toHaveBeenCalledTimes(1);
});
