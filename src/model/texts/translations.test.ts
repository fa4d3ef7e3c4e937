import { expect, test } from 'vitest';
import { lookupTranslation, nextTextKey } from './translations.ts';

test.each([
  [{ en: 'Yes', de: 'Ja', fr: 'Oui' }, 'Ja'],
  [{ fr: 'Oui', en: 'Yes', de: '' }, 'Yes'],
  [{ fr: '', it: 'Sì', en: '' }, 'Sì'],
  [{}, ''],
])('of %o the German interface shows %j', (values, text) => {
  const i18n = { languages: [], fallbackLanguage: 'en', entries: [{ key: 'yes', values }] };
  expect(lookupTranslation(i18n, 'yes', 'de')).toBe(text);
});

test('a new key takes the smallest free number', () => {
  expect(nextTextKey(new Set(['key_text_1', 'key_text_3']))).toBe('key_text_2');
});
