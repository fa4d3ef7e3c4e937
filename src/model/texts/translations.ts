import { oncePerRecord } from '../../base/once-per-record.ts';
import { ownValue } from '../../base/own-value.ts';
import { numberedName } from '../naming/free-name.ts';
import type { I18nEntry, I18nLanguage, I18nTable } from './i18n-table.ts';

/**
 * The text of a key in a language, else in the fallback language, else the first one there is. What has
 * come along with them, such as a translator's notes, is in no language of the project and never shown.
 */
export function lookupTranslation(i18n: I18nTable, key: string, language: string): string {
  const values = findI18nEntry(i18n, key)?.values ?? {};
  const known = languageCodes(i18n.languages);
  const shown = [language, i18n.fallbackLanguage ?? '', ...Object.keys(values)].find(
    (code) => ownValue(values, code) && known.has(code),
  );
  return shown === undefined ? '' : (values[shown] ?? '');
}

const languageCodes = oncePerRecord(
  (languages: readonly I18nLanguage[]): ReadonlySet<string> =>
    new Set(languages.map(({ code }) => code)),
);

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
 * Texts from outside, under the codes that the project has for their languages: "zh_CN" may be "zh-cn",
 * and so may "中文", when that is its name.
 */
export function withKnownLanguages(
  entries: readonly I18nEntry[],
  languages: readonly I18nLanguage[] = [],
): readonly I18nEntry[] {
  const spelledAlike = (code: string) => code.toLowerCase().replaceAll('-', '_');
  const codes = new Map([
    ...languages.map(({ code, displayName }) => [spelledAlike(displayName), code] as const),
    ...languages.map(({ code }) => [spelledAlike(code), code] as const),
  ]);
  return entries.map(({ key, values }) => {
    const texts = Object.entries(values);
    const known = texts.map(([code, text]) => [codes.get(spelledAlike(code)) ?? code, text]);
    return { key, values: Object.fromEntries(known) };
  });
}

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
