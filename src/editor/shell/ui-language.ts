import type { UiLanguage } from '../../bridge/app-operations.ts';

/** The offered language that comes closest to a stored code. */
export function normalizeUiLanguage(code: string): UiLanguage {
  return code.startsWith('en') ? 'en-US' : 'zh-CN';
}
