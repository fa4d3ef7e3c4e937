/*
 * Checks that keys replace the texts of a widget for display and fill in blank ones for code, and
 * that events and children follow entries whose numbers change.
 */
import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import { resolveWidgetTexts, typeBoundTexts } from './bound-texts.ts';
import type { I18nTable } from './i18n-table.ts';

/**
 * "no" lacks the fallback language and "empty" has a blank translation, so both ways of missing a
 * text are covered.
 */
const i18n: I18nTable = {
  languages: [
    { code: 'en', displayName: 'English' },
    { code: 'de', displayName: 'Deutsch' },
  ],
  fallbackLanguage: 'en',
  entries: [
    { key: 'yes', values: { en: 'Yes', de: 'Ja' } },
    { key: 'no', values: { de: 'Nein' } },
    { key: 'empty', values: { de: '' } },
  ],
};

test('bound texts are shown translated, the others as they are', () => {
  const properties = { title: '1', text: '2', max: 10 };
  const box = aWidget('lv_msgbox', {
    properties,
    msgboxButtons: ['3', '4', '5', '6'],
    textKeys: { title: 'yes', text: 'empty' },
    listTextKeys: { msgboxButtons: ['', 'no', 'lost'] },
  });
  const shown = resolveWidgetTexts(box, i18n, 'de');
  expect(shown.properties).toEqual({ title: 'Ja', text: '2', max: 10 });
  // An empty key, an unknown one and a place past the end of the keys all leave the button's own
  // text.
  expect(shown.msgboxButtons).toEqual(['3', 'Nein', '5', '6']);
  const unbound = { ...box, textKeys: {}, listTextKeys: undefined };
  // Without any key the widget itself comes back, not a copy.
  expect(resolveWidgetTexts(unbound, i18n, 'de')).toBe(unbound);
});

test('the keys of a table are counted row by row', () => {
  const listTextKeys = { tableCells: ['', '', 'yes', 'no'] };
  const tableCells = [['1', '2', '3'], ['4', '5'], []];
  // The first row uses up three keys, so the fourth, "no", falls on the first cell of the second
  // row.
  const table = aWidget('lv_table', { listTextKeys, tableCells });
  const shown = [['1', '2', 'Ja'], ['Nein', '5'], []];
  expect(resolveWidgetTexts(table, i18n, 'de').tableCells).toEqual(shown);
});

test('the buttons of a new matrix can be bound', () => {
  // The widget sets no buttons, so the key meets the default ones.
  const matrix = aWidget('lv_btnmatrix', { listTextKeys: { btnMatrixMap: ['', 'yes'] } });
  expect(resolveWidgetTexts(matrix, i18n, 'de').btnMatrixMap).toEqual([['Btn1', 'Ja', 'Btn3']]);
});

test('where a text is typed for its translation, events and widgets stay with their entries', () => {
  const click = (buttonIndex: number) => ({ id: 'e', code: 'click', buttonIndex, actions: [] });
  const box = aWidget('lv_msgbox', {
    msgboxButtons: ['Ok', '', '', 'Help'],
    listTextKeys: { msgboxButtons: ['yes', 'empty', 'no'] },
    events: [0, 1, 3].map(click),
  });
  const typed = typeBoundTexts(box, i18n);
  // A typed text wins over its key here, unlike on display. "Nein" is taken although the fallback
  // is English, as the key has no other text.
  expect(typed.msgboxButtons).toEqual(['Ok', '', 'Nein', 'Help']);
  // Blank buttons are not counted among the shown ones: Help was 1 and becomes 2 once the third
  // button has a text, and the event of that button moves from 3 to 1.
  expect(typed.events).toEqual([0, 2, 1].map(click));

  const tabs = aWidget('lv_tabview', {
    tabPages: ['', 'Two'].map((name) => ({ id: name, name, content: '' })),
    listTextKeys: { tabPages: ['yes'] },
    children: [0, 1].map((parentSlot) => aWidget('lv_btn', { id: `on${parentSlot}`, parentSlot })),
  });
  const { children } = typeBoundTexts(tabs, i18n);
  // The blank first page gets "Yes" and becomes 0, which pushes "Two" from 0 to 1.
  expect(children.map(({ parentSlot }) => parentSlot)).toEqual([1, 0]);
});
