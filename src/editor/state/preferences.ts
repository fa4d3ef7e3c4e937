import { pageLooksKeys } from '../../bridge/page-looks.ts';
import { defaultCodePreviewFont, defaultCodePreviewFontSize } from './code-preview-fonts.ts';
import type { Preferences } from './design-state.ts';
import { parseStoredList } from './page-storage.ts';

/** Where the page's storage keeps each preference. */
export const preferenceKeys = {
  theme: pageLooksKeys.theme,
  showRulers: 'kz54-show-rulers',
  showWidgetOutlines: 'kz54-show-widget-outlines',
  autoShowCodeCard: 'kz54-auto-show-code-card',
  generationStrategy: 'kz54-generation-strategy',
  autoSaveIntervalMinutes: 'kz54-autosave-interval-minutes',
  codePreviewFontFamily: 'kz54-code-preview-font-family',
  codePreviewFontSize: 'kz54-code-preview-font-size',
  previewLanguage: 'kz54-preview-language',
  canvasRenderer: 'kz54-canvas-renderer',
  customColors: 'kz54-custom-colors',
} as const satisfies Record<keyof Preferences, string>;

export const maxCustomColors = 35;

export function readPreferences(readStored: (key: string) => string | null): Preferences {
  const stored = (name: keyof Preferences) => readStored(preferenceKeys[name]) ?? '';
  return {
    theme: stored('theme') || 'light',
    showRulers: stored('showRulers') !== 'false',
    showWidgetOutlines: stored('showWidgetOutlines') === 'true',
    autoShowCodeCard: stored('autoShowCodeCard') === 'true',
    generationStrategy: stored('generationStrategy') === 'performance' ? 'performance' : 'resource',
    autoSaveIntervalMinutes: toNumber(stored('autoSaveIntervalMinutes')) || 5,
    codePreviewFontFamily: stored('codePreviewFontFamily') || defaultCodePreviewFont,
    codePreviewFontSize:
      toPositiveNumber(stored('codePreviewFontSize')) ?? defaultCodePreviewFontSize,
    previewLanguage: stored('previewLanguage'),
    canvasRenderer: stored('canvasRenderer') === 'dll' ? 'dll' : 'css',
    customColors: loadCustomColors(stored('customColors')),
  };
}

function toNumber(text: string): number | undefined {
  const number = Number(text);
  return Number.isFinite(number) ? number : undefined;
}

function toPositiveNumber(text: string): number | undefined {
  const number = toNumber(text) ?? 0;
  return number > 0 ? number : undefined;
}

function loadCustomColors(text: string): readonly string[] {
  const colors = parseStoredList(text).filter((color) => typeof color === 'string');
  return colors.map(withAlpha).slice(-maxCustomColors);
}

/** Colours are kept as #RRGGBBAA. Older ones have no alpha, some no "#". */
function withAlpha(color: string): string {
  const [, digits, alpha = 'FF'] =
    /^#?([0-9A-F]{6})([0-9A-F]{2})?$/.exec(color.toUpperCase()) ?? [];
  return digits ? `#${digits}${alpha}` : color.toUpperCase();
}
