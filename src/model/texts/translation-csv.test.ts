import { expect, test } from 'vitest';
import type { I18nEntry } from './i18n-table.ts';
import { buildTranslationCsv, parseTranslationCsv } from './translation-csv.ts';

test('translators get a row for each key and a column for each language', () => {
  const entries: readonly I18nEntry[] = [
    { key: 'hello', values: { en: 'Say "hi", now', fr: 'Salut' } },
    { key: 'empty', values: {} },
  ];
  expect(buildTranslationCsv(['en', 'zh'], entries)).toBe(
    'key,en,zh\r\nhello,"Say ""hi"", now",\r\nempty,,',
  );
  expect(buildTranslationCsv([], entries)).toBe('key\r\nhello\r\nempty');
});

test('every text comes back as it was', () => {
  const languages = ['en', '__proto__', 'constructor', 'a,"b"'];
  const texts = [
    'a\nb\n',
    '"',
    '""',
    ',',
    ' blanks ',
    '\t',
    "='=1+1",
    '=1+1',
    '中文 \u{1F600}\uF00C',
  ];
  const entries = [...texts, '__proto__', 'constructor', 'toString'].map((text, index) => ({
    key: index < texts.length ? `key_${index}` : text,
    values: Object.fromEntries(languages.map((language) => [language, text])),
  }));
  expect(parseTranslationCsv(buildTranslationCsv(languages, entries))).toEqual(entries);
});

test.each([
  ['LF, and no end of the last line', 'key,en\nyes,Yes'],
  ['blank rows around it', '\r\n,,\r\nkey,en\r\n\r\nyes,Yes\r\n ,\r\n'],
  ['a header with blanks and capitals', ' KEY , en \n yes ,Yes'],
  ['quotes where none are needed', '"key","en"\n"ye"s,Y"es"\n'],
  ['rows without a key', 'key,en\n,lost\nyes,Yes\n  ,lost'],
  ['cells beyond the header', 'key,en\nyes,Yes,more,and more'],
  ['semicolons, as Excel writes them in German', 'key;en\r\nyes;Yes\r\n'],
  ['CR alone, as old Macs write it', 'key,en\ryes,Yes\r'],
  ['the same language twice', 'key,en,en,en\nyes,No,Yes,'],
])('a table can have %s', (_, text) => {
  expect(parseTranslationCsv(text)).toEqual([{ key: 'yes', values: { en: 'Yes' } }]);
});

test('an empty cell is no text, but one of blanks is', () => {
  expect(parseTranslationCsv('key,en,de\na,,  \na,A\nb')).toEqual([
    { key: 'a', values: { de: '  ' } },
    { key: 'a', values: { en: 'A' } },
    { key: 'b', values: {} },
  ]);
  expect(parseTranslationCsv(' \n')).toEqual([]);
});

test('a line break is one line break, whatever program wrote it', () => {
  expect(parseTranslationCsv('key,en\r\na,"one\r\ntwo\rthree\nfour"')).toEqual([
    { key: 'a', values: { en: 'one\ntwo\nthree\nfour' } },
  ]);
});

test('any other table is refused', () => {
  expect(() => parseTranslationCsv('en,de\nYes,Ja')).toThrow('CSV first column must be "key"');
});

test('a lost quotation mark does not make one text of the rest of the file', () => {
  const text = 'key,en\nyes,Yes\nsize,5" screen\nno,No\n';
  expect(() => parseTranslationCsv(text)).toThrow(
    'CSV row "size" has a quotation mark without its pair',
  );
});
