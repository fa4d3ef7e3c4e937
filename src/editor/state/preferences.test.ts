import { expect, test } from 'vitest';
import { readPreferences } from './preferences.ts';

function readFrom(stored: Readonly<Record<string, string>>) {
  return readPreferences((key) => stored[key] ?? null);
}

test('without stored choices, and with malformed ones, the defaults count', () => {
  const defaults = readFrom({});
  expect(defaults).toEqual({
    theme: 'light',
    showRulers: true,
    showWidgetOutlines: false,
    autoShowCodeCard: false,
    generationStrategy: 'resource',
    autoSaveIntervalMinutes: 5,
    codePreviewFontFamily: "Consolas, 'Courier New', monospace",
    codePreviewFontSize: 12,
    previewLanguage: '',
    canvasRenderer: 'css',
    customColors: [],
  });
  const malformed = {
    'kz54-autosave-interval-minutes': '0',
    'kz54-code-preview-font-size': 'large',
    'kz54-generation-strategy': 'fast',
    'kz54-custom-colors': '{"a":1}',
  };
  expect(readFrom(malformed)).toEqual(defaults);
  // Turns the auto-save off.
  expect(readFrom({ 'kz54-autosave-interval-minutes': '-1' }).autoSaveIntervalMinutes).toBe(-1);
});

test('older colours get their alpha, and the last 35 are kept', () => {
  const colors = ['#a1b2c3', 'a1b2c3d4', 7, 'A1B2C3', 'red'];
  const read = (list: readonly unknown[]) =>
    readFrom({ 'kz54-custom-colors': JSON.stringify(list) }).customColors;
  expect(read(colors)).toEqual(['#A1B2C3FF', '#A1B2C3D4', '#A1B2C3FF', 'RED']);
  const many = Array.from({ length: 40 }, (_, index) => `#${100000 + index}`);
  expect(read(many)).toEqual(many.slice(5).map((color) => `${color}FF`));
});
