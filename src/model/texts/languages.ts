import { ownValue } from '../../base/own-value.ts';
import { freeName } from '../naming/free-name.ts';
import type { ProjectDocument } from '../project/project-document.ts';
import { langEnumName } from './enum-names.ts';
import { createDefaultI18n } from './i18n-defaults.ts';
import type { I18nLanguage, I18nTable } from './i18n-table.ts';

/** A table of texts that always says which language is the fallback. */
export interface I18nView extends I18nTable {
  /** Empty only when there are no languages. */
  readonly fallbackLanguage: string;
}

export function readI18n(project: Pick<ProjectDocument, 'i18n'> | null): I18nView {
  const [firstLanguage] = project?.i18n?.languages ?? [];
  if (!project?.i18n || !firstLanguage) {
    return { languages: [], fallbackLanguage: '', entries: [] };
  }
  const { languages, fallbackLanguage, startupLanguage, entries } = project.i18n;
  return {
    languages,
    fallbackLanguage: fallbackLanguage || firstLanguage.code,
    startupLanguage,
    entries,
  };
}

/** The image that a language has in place of another one. */
export function localizedImage(
  { languages }: I18nTable,
  language: string,
  path: string,
): string | undefined {
  const { imageOverrides = {} } = languages.find(({ code }) => code === language) ?? {};
  return ownValue(imageOverrides, path)?.trim() || undefined;
}

/** The languages that the product can switch between; none when there is nothing to switch. */
export function getActiveLanguageCodes(project: ProjectDocument | null): readonly string[] {
  const { languages } = readI18n(project);
  const canSwitch = project?.settings?.useMultiLanguage === true && languages.length >= 2;
  return canSwitch ? languages.map(({ code }) => code) : [];
}

export function getStartupLanguage(
  i18n: I18nTable | undefined,
  fallback?: string,
): string | undefined {
  return i18n?.startupLanguage || i18n?.fallbackLanguage || fallback || undefined;
}

/** The one that a switch most likely leads to: the product doesn't start with it. */
export function getOtherLanguage(i18n: I18nTable | undefined): string | undefined {
  const codes = i18n?.languages.map(({ code }) => code) ?? [];
  const startup = getStartupLanguage(i18n);
  return codes.find((code) => code !== startup) ?? codes[0];
}

export function addDefaultLanguages(i18n: I18nTable): I18nTable {
  const codes = new Set(i18n.languages.map(({ code }) => code));
  const missing = createDefaultI18n().languages.filter(({ code }) => !codes.has(code));
  return missing.length > 0 ? { ...i18n, languages: [...i18n.languages, ...missing] } : i18n;
}

/**
 * Drops the languages that nobody has put anything into, but for those that the design names. At
 * least one stays.
 */
export function pruneUnusedLanguages(
  i18n: I18nTable,
  named: ReadonlySet<string> = new Set(),
): I18nTable {
  const used = i18n.languages.filter(
    (language) => named.has(language.code) || isLanguageUsed(i18n, language),
  );
  if (used.length === i18n.languages.length) return i18n;
  return { ...i18n, languages: used.length > 0 ? used : i18n.languages.slice(0, 1) };
}

function isLanguageUsed(i18n: I18nTable, { code, imageOverrides = {} }: I18nLanguage): boolean {
  return (
    code === i18n.fallbackLanguage ||
    code === i18n.startupLanguage ||
    Object.values(imageOverrides).some((path) => path) ||
    i18n.entries.some((entry) => ownValue(entry.values, code))
  );
}

/** Makes a language code of a name that somebody typed, with a C constant that is still free. */
export function deriveLanguageCode(displayName: string, existingCodes: readonly string[]): string {
  const words = displayName
    .trim()
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '_')
    .replace(/^_+|_+$/g, '');
  const taken = new Set(existingCodes.map(langEnumName));
  return freeName(words || 'custom', (code) => taken.has(langEnumName(code)), 1);
}
