/*
 * Checks which parts of a widget can have events of their own, and how they are numbered. Each row
 * of the table gives a widget type, the fields that set its entries, and the labels expected from
 * them.
 */
import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import { eventSubItems, hasEventSubItems } from './event-sub-items.ts';

test.each<[string, Partial<WidgetNode>, string[]]>([
  ['lv_btnmatrix', { btnMatrixMap: [['1', ''], ['2']] }, ['1', '2']],
  ['lv_btnmatrix', { properties: { map: 'a, b\n\nc' } }, ['a', 'b', 'c']],
  ['lv_btnmatrix', { btnMatrixMap: [[' ']] }, ['Btn1', 'Btn2', 'Btn3']],
  ['lv_msgbox', { msgboxButtons: ['Yes', '', 'No'] }, ['Yes', 'No']],
  // What only a translation names comes last, or the events of the others would move.
  [
    'lv_msgbox',
    { msgboxButtons: ['', 'Yes', '', 'No'], listTextKeys: { msgboxButtons: ['help', 'yes'] } },
    ['Yes', 'No', 'help'],
  ],
  // LVGL counts an empty option.
  ['lv_dropdown', { dropdownOptions: ['a', '', 'b'] }, ['a', '', 'b']],
  ['lv_roller', { properties: { options: 'x\ny' } }, ['x', 'y']],
  ['lv_list', {}, ['File', 'New', 'Open', 'Save', 'Delete']],
  ['lv_label', {}, []],
])('%s %o has the items %j', (type, fields, labels) => {
  const items = eventSubItems(aWidget(type, fields));
  expect(items.map(({ label }) => label)).toEqual(labels);
  // The numbers must run from 0 without gaps over the items listed. An empty message box button
  // takes no number, so No gets 1, while the empty dropdown option takes one, so b gets 2.
  expect(items.map(({ index }) => index)).toEqual(labels.map((_, index) => index));
});

test('a button has two states once it can be checked', () => {
  expect(hasEventSubItems(aWidget('lv_btn'))).toBe(false);
  const button = aWidget('lv_btn', { flags: ['checkable'] });
  // The order matters as much as the keys: checked is item 0 and unchecked is item 1.
  expect(eventSubItems(button).map(({ labelKey }) => labelKey)).toEqual([
    'event.subItems.btnChecked',
    'event.subItems.btnUnchecked',
  ]);
});
