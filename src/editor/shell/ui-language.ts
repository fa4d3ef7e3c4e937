import type { UiLanguage } from '../../bridge/app-operations.ts';

export const uiLanguageNames = {
  'zh-CN': 'menu.languageZhCN',
  'en-US': 'menu.languageEnUS',
} as const satisfies Record<UiLanguage, string>;
