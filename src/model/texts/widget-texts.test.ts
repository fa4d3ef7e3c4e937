import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import { listTextSetterTable } from './text-setters.ts';
import {
  listFieldTexts,
  resolveListTexts,
  resolveMatrixTexts,
  resolveWidgetTexts,
} from './widget-texts.ts';

const i18n = {
  languages: [{ code: 'de', displayName: 'Deutsch' }],
  entries: [
    { key: 'yes', values: { de: 'Ja' } },
    { key: 'no', values: { de: 'Nein' } },
  ],
};

test('bound properties are shown translated, the others as they are', () => {
  const properties = { text: 'Yes', placeholder: '...', max: 10 };
  const field = aWidget('lv_textarea', { properties, textKeys: { text: 'yes', placeholder: '' } });
  expect(resolveWidgetTexts(field, i18n, 'de')).toEqual({ ...properties, text: 'Ja' });
  expect(resolveWidgetTexts({ ...field, textKeys: {} }, i18n, 'de')).toBe(properties);
});

test('the keys of a table are counted row by row', () => {
  const listTextKeys = { tableCells: ['', '', 'yes', 'no'] };
  const table = aWidget('lv_table', { listTextKeys });
  const rows = [['1', '2', '3'], ['4', '5'], []];
  expect(resolveMatrixTexts(table, 'tableCells', rows, i18n, 'de')).toEqual([
    ['1', '2', 'Ja'],
    ['Nein', '5'],
    [],
  ]);
  expect(resolveMatrixTexts(table, 'btnMatrixMap', rows, i18n, 'de')).toBe(rows);
  expect(resolveListTexts(table, 'tableCells', ['1', '2', '3'], i18n, 'de')).toEqual([
    '1',
    '2',
    'Ja',
  ]);
});

test('every list that can be translated gives its texts', () => {
  const widget = aWidget('any', {
    dropdownOptions: ['text'],
    rollerOptions: ['text'],
    msgboxButtons: ['text'],
    btnMatrixMap: [['text'], []],
    listItems: [{ type: 'symbol', text: 'text' }],
    tableCells: [[], ['text']],
    spanItems: [{ text: 'text' }],
    tabPages: [{ id: '1', name: 'text', content: 'text' }],
    menuItems: ['text'],
  });
  const fields = Object.values(listTextSetterTable).flatMap((setters) => Object.keys(setters));
  expect(fields.map((field) => listFieldTexts(widget, field))).toEqual(fields.map(() => ['text']));
});
