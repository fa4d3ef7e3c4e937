import { expect, test } from 'vitest';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { collectTextBindings, collectTextKeyUsage } from './text-bindings.ts';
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
});

test('a key is also used where a component shows it, or an instance in place of another', () => {
  const title = aWidget('lv_label', { id: 'title', varName: 'title', textKeys: { text: 'hello' } });
  const card = aWidget('ui_component', {
    ...{ id: 'card', varName: 'card', componentId: 'Card' },
    componentOverrides: { title: { textKeys: { text: 'BYE' } }, other: { textKeys: { text: '' } } },
  });
  const usage = collectTextKeyUsage({
    ...project,
    screens: [...project.screens, aScreen({ id: 'c', name: 'third', widgets: [card] })],
    components: [{ id: 'Card', name: 'Card', w: 50, h: 20, widgets: [title] }],
  });
  const users = [...usage].map(([key, entries]) => [
    key,
    entries.map(({ screenId, varName }) => `${screenId} ${varName}`),
  ]);
  expect(users).toEqual([
    ['hello', [`a ${label.varName}`, `b ${list.varName}`, 'component:Card title']],
    ['BYE', ['c card']],
  ]);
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
