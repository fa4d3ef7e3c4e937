import type { UiLanguage } from '../../bridge/app-operations.ts';

export const uiLanguageNames = {
  'zh-CN': 'menu.languageZhCN',
  'en-US': 'menu.languageEnUS',
} as const satisfies Record<UiLanguage, string>;

/** The offered language that comes closest to a stored code. */
export function normalizeUiLanguage(code: string): UiLanguage {
  return code.startsWith('en') ? 'en-US' : 'zh-CN';
}
