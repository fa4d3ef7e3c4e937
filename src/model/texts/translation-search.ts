import { ownValue } from '../../base/own-value.ts';
import { isFound } from '../../base/search.ts';
import type { I18nEntry, I18nTable } from './i18n-table.ts';
import type { TextBindingRow } from './text-bindings.ts';

export interface TranslationSearch {
  readonly text: string;
  /** Hides what stands there in all languages. */
  readonly isUntranslatedOnly: boolean;
}

export function findEntries(i18n: I18nTable, search: TranslationSearch): readonly I18nEntry[] {
  return i18n.entries.filter(
    (entry) =>
      !(search.isUntranslatedOnly && isTranslated(entry, i18n)) &&
      isFound(search.text, [entry.key, ...Object.values(entry.values)]),
  );
}

/** A text without a key counts as untranslated. */
export function findTextBindings(
  rows: readonly TextBindingRow[],
  i18n: I18nTable,
  search: TranslationSearch,
): readonly TextBindingRow[] {
  const translated = new Set(
    search.isUntranslatedOnly
      ? i18n.entries.filter((entry) => isTranslated(entry, i18n)).map(({ key }) => key)
      : [],
  );
  return rows.filter(
    ({ widgetVarName, screenName, staticText, boundKey = '' }) =>
      !translated.has(boundKey) &&
      isFound(search.text, [widgetVarName, screenName, staticText, boundKey]),
  );
}

function isTranslated({ values }: I18nEntry, { languages }: I18nTable): boolean {
  return languages.every(({ code }) => ownValue(values, code));
}
