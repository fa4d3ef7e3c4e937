import { oncePerRecord } from '../../base/once-per-record.ts';
import { ownValue } from '../../base/own-value.ts';
import { numberedName } from '../naming/free-name.ts';
import type { I18nEntry, I18nTable } from './i18n-table.ts';

/** The text of a key in a language, else in the fallback language, else the first one there is. */
export function lookupTranslation(i18n: I18nTable, key: string, language: string): string {
  const values = findI18nEntry(i18n, key)?.values ?? {};
  return (
    ownValue(values, language) ||
    ownValue(values, i18n.fallbackLanguage ?? '') ||
    Object.values(values).find((text) => text) ||
    ''
  );
}

export function findI18nEntry(i18n: I18nTable, key: string): I18nEntry | undefined {
  return entriesByKey(i18n.entries).get(key);
}

/** Each text of a design asks for its own. The first one of a key counts. */
const entriesByKey = oncePerRecord(
  (entries: readonly I18nEntry[]): ReadonlyMap<string, I18nEntry> =>
    new Map(entries.toReversed().map((entry) => [entry.key, entry])),
);

/** The name of the next new key: "key_text_" and the smallest free number. */
export function nextTextKey(existingKeys: ReadonlySet<string>): string {
  return numberedName('key_text_', (key) => existingKeys.has(key));
}

/** Nobody has chosen such a key, and each project has others under the same ones. */
export const isNumberedTextKey = (key: string): boolean => /^key_text_\d+$/.test(key);

/**
 * Adds texts from outside. They win over those that are there, the later ones over the earlier ones,
 * and a language that they don't have keeps its text.
 */
export function mergeTranslations(
  entries: readonly I18nEntry[],
  added: readonly I18nEntry[],
): readonly I18nEntry[] {
  const merged = [...entries];
  const places = new Map(entries.map(({ key }, place) => [key, place] as const).toReversed());
  for (const { key, values } of added) {
    const place = places.get(key) ?? merged.length;
    places.set(key, place);
    merged[place] = { key, values: { ...merged[place]?.values, ...values } };
  }
  return merged;
}
