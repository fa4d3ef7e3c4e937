import { expect, test } from 'vitest';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { collectTextBindings, usageByKey } from './text-bindings.ts';
import { findEntries, findTextBindings } from './translation-search.ts';

const label = aWidget('lv_label', { properties: { text: 'Hello' }, textKeys: { text: 'hello' } });
const list = aWidget('lv_dropdown', {
  dropdownOptions: ['Low', 'High'],
  listTextKeys: { dropdownOptions: ['', 'hello'] },
});
const project = aProject({
  i18n: {
    languages: ['en', 'constructor'].map((code) => ({ code, displayName: code })),
    entries: [
      { key: 'hello', values: { en: 'Hello', constructor: 'Hallo' } },
      { key: 'BYE', values: { en: 'Bye' } },
    ],
  },
  screens: [
    aScreen({ id: 'a', name: 'first', widgets: [label] }),
    aScreen({ id: 'b', name: 'second', widgets: [aWidget('lv_obj', { children: [list] })] }),
  ],
});
const { i18n = { languages: [], entries: [] } } = project;
const rows = collectTextBindings(project);

test('the texts of all screens are listed, each item of a list on its own', () => {
  const short = rows.map((row) => [
    row.screenName,
    row.field,
    row.index,
    row.boundKey,
    row.staticText,
  ]);
  expect(short).toEqual([
    ['first', 'text', undefined, 'hello', 'Hello'],
    ['second', 'dropdownOptions', 0, undefined, 'Low'],
    ['second', 'dropdownOptions', 1, 'hello', 'High'],
  ]);
  expect([...usageByKey(rows)]).toEqual([['hello', [rows[0], rows[2]]]]);
});

test.each([
  [{ text: '', isUntranslatedOnly: false }, ['hello', 'BYE'], ['Hello', 'Low', 'High']],
  [{ text: ' HALLO ', isUntranslatedOnly: false }, ['hello'], []],
  [{ text: 'bye', isUntranslatedOnly: false }, ['BYE'], []],
  [{ text: 'second', isUntranslatedOnly: false }, [], ['Low', 'High']],
  [{ text: '', isUntranslatedOnly: true }, ['BYE'], ['Low']],
])('a search for %o finds its keys and texts', (search, keys, texts) => {
  expect(findEntries(i18n, search).map(({ key }) => key)).toEqual(keys);
  expect(findTextBindings(rows, i18n, search).map(({ staticText }) => staticText)).toEqual(texts);
});
