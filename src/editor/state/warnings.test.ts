import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { CodegenRequest } from '../../bridge/codegen-operations.ts';
import { aProject } from '../../testing/records.ts';
import { confirmGifMemory, registerGifMemoryDialog } from './gif-memory.ts';
import {
  checkWidgetCountWarning,
  clearSuppressedWarnings,
  confirmDanglingReferences,
  listSuppressedWarnings,
  setCustomCodeReferencePrompt,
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
  setCustomCodeReferencePrompt(undefined);
  registerGifMemoryDialog(undefined);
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

test('code that names deleted widgets is shown until the user turns that off', async () => {
  expect(await confirmDanglingReferences([])).toBe(true);
  setCustomCodeReferencePrompt((_, answer) => answer(false));
  expect(await confirmDanglingReferences([])).toBe(false);
  setWarningSuppressed('danglingCustomCodeReference', true);
  expect(await confirmDanglingReferences([])).toBe(true);
});

test('the user decides about a design that needs too much memory', async () => {
  const request: CodegenRequest = { project: aProject(), projectDir: '/work' };
  const heapWarning = { requiredKb: 9, budgetKb: 8, strategy: 'resource', screens: [] };
  const codegenCheckGifMemory = vi.fn(async () => ({ warning: null, heapWarning }));
  vi.stubGlobal('api', { codegenCheckGifMemory });
  const dialog = vi.fn((_, answer) => answer(false));
  registerGifMemoryDialog(dialog);
  expect(await confirmGifMemory(request)).toBe(false);
  expect(dialog.mock.lastCall?.[0]).toEqual({ gif: null, heap: heapWarning });

  setWarningSuppressed('gifMemory', true);
  expect(await confirmGifMemory(request)).toBe(true);
  expect(dialog).toHaveBeenCalledTimes(1);
});
