import { expect, test } from 'vitest';
import { aProject } from '../../testing/records.ts';
import { keyEnumName, langEnumName } from './enum-names.ts';
import type { I18nTable } from './i18n-table.ts';
import {
  addDefaultLanguages,
  deriveLanguageCode,
  getActiveLanguageCodes,
  pruneUnusedLanguages,
  readI18n,
} from './languages.ts';

const language = (code: string) => ({ code, displayName: code });
const codesOf = (i18n: I18nTable) => i18n.languages.map(({ code }) => code);

test('only languages that hold something outlive the opening of a project', () => {
  const i18n: I18nTable = {
    languages: [
      ...['fallback', 'startup', 'text', 'empty'].map(language),
      { ...language('image'), imageOverrides: { 'flag.png': 'flag_fr.png' } },
    ],
    fallbackLanguage: 'fallback',
    startupLanguage: 'startup',
    entries: [{ key: 'yes', values: { text: 'Ja', empty: '' } }],
  };
  const pruned = pruneUnusedLanguages(i18n);
  expect(codesOf(pruned)).toEqual(['fallback', 'startup', 'text', 'image']);
  expect(pruneUnusedLanguages(pruned)).toBe(pruned);
});

test('one language stays even when none is used', () => {
  const i18n = { languages: [language('de'), language('fr')], entries: [] };
  expect(codesOf(pruneUnusedLanguages(i18n))).toEqual(['de']);
});

test('English is added once', () => {
  const added = addDefaultLanguages({ languages: [language('de')], entries: [] });
  expect(codesOf(added)).toEqual(['de', 'en']);
  expect(addDefaultLanguages(added)).toBe(added);
});

test('without a stored fallback the first language is the fallback', () => {
  const i18n = { languages: [language('de'), language('fr')], fallbackLanguage: '', entries: [] };
  expect(readI18n(aProject({ i18n })).fallbackLanguage).toBe('de');
});

test('a product switches languages when it has several and multi-language is on', () => {
  const i18n = { languages: [language('de'), language('fr')], entries: [] };
  const settings = { useMultiLanguage: true };
  expect(getActiveLanguageCodes(aProject({ i18n, settings }))).toEqual(['de', 'fr']);
  expect(getActiveLanguageCodes(aProject({ i18n }))).toEqual([]);
  const oneLanguage = { ...i18n, languages: [language('de')] };
  expect(getActiveLanguageCodes(aProject({ i18n: oneLanguage, settings }))).toEqual([]);
});

test('the code of a new language differs from the others in C as well', () => {
  expect(deriveLanguageCode('Zh CN', ['zh_cn'])).toBe('zh_cn_1');
  expect(deriveLanguageCode('Zh CN', ['zh-CN', 'zh_cn_1'])).toBe('zh_cn_2');
  expect(deriveLanguageCode(' 中文 ', [])).toBe('custom');
});

test('keys and languages have C names that may begin with a digit', () => {
  expect([keyEnumName('1st key'), langEnumName('zh-CN'), langEnumName('2nd')]).toEqual([
    'KEY_K_1ST_KEY',
    'ORV_LANG_ZH_CN',
    'ORV_LANG_L_2ND',
  ]);
});
