import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import { listTextSetterTable } from './text-setters.ts';
import { listFieldTexts } from './widget-texts.ts';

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
