/*
 * Makes a fresh, empty table with English as language and fallback.
 */
import type { I18nTable } from './i18n-table.ts';

export function createDefaultI18n(): I18nTable {
  return {
    languages: [{ code: 'en', displayName: 'English' }],
    fallbackLanguage: 'en',
    entries: [],
  };
}
