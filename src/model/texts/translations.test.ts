import { expect, test } from 'vitest';
import { lookupTranslation, nextTextKey, withKnownLanguages } from './translations.ts';

const languages = ['en', 'de', 'fr', 'it'].map((code) => ({ code, displayName: code }));

test.each([
  [{ en: 'Yes', de: 'Ja', fr: 'Oui' }, 'Ja'],
  [{ fr: 'Oui', en: 'Yes', de: '' }, 'Yes'],
  [{ fr: '', it: 'Sì', en: '' }, 'Sì'],
  [{ Comment: 'In the menu', '': 'OK' }, ''],
])('of %o the German interface shows %j', (values, text) => {
  const i18n = { languages, fallbackLanguage: 'en', entries: [{ key: 'yes', values }] };
  expect(lookupTranslation(i18n, 'yes', 'de')).toBe(text);
});

test('the columns of a translator find their languages however these are written', () => {
  const values = { DE: 'Ja', zh_CN: '是', PT: 'Sim', 备注: 'Short', klingon: 'HIja' };
  const known = [
    ...languages,
    { code: 'zh-cn', displayName: '中文' },
    { code: 'custom', displayName: 'Klingon' },
  ];
  expect(withKnownLanguages([{ key: 'yes', values }], known)).toEqual([
    { key: 'yes', values: { de: 'Ja', 'zh-cn': '是', PT: 'Sim', 备注: 'Short', custom: 'HIja' } },
  ]);
});

test('a new key takes the smallest free number', () => {
  expect(nextTextKey(new Set(['key_text_1', 'key_text_3']))).toBe('key_text_2');
});
