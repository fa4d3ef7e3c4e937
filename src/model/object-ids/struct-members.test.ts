/*
 * Checks which struct members a widget gets, by type, settings and LVGL version, and that page
 * names become distinct C names. The widget is called `w`, so the part names after it are easy to
 * see.
 */
import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import { pageIdentifiers } from './page-identifiers.ts';
import { structMembers } from './struct-members.ts';

// In the last row the chart has a cursor in point mode but no series, and the cursor gets no
// member.
test.each([
  ['lv_btn', {}, ['w']],
  ['lv_spinbox', {}, ['w', 'w_dec_btn', 'w_inc_btn']],
  ['lv_spinbox', { properties: { show_buttons: false } }, ['w']],
  ['lv_menu', {}, ['w', 'w_menu1_page', 'w_menu2_page', 'w_menu3_page']],
  ['lv_meter', {}, ['w', 'w_indic0']],
  [
    'lv_chart',
    { chartSeries: [{ name: 'a', color: '', valuesText: '' }], chartCursors: [{ color: '' }] },
    ['w', 'w_ser0', 'w_cur0'],
  ],
  ['lv_chart', { chartCursors: [{ color: '', mode: 'point' }] }, ['w']],
])('%s with %j stands in its struct as %j', (type, fields, names) => {
  const members = structMembers(aWidget(type, { id: 'w', ...fields }), 'v8.3.11');
  expect(members.map(({ name }) => name)).toEqual(names);
});

test('LVGL 9 knows no meter, so it has no parts there', () => {
  expect(structMembers(aWidget('lv_meter', { id: 'w' }), 'v9.6.0')).toHaveLength(1);
});

test('pages of one name get identifiers of their own', () => {
  // The second "Home" takes its index 1 as suffix.
  expect(pageIdentifiers(['Home', 'Home', '2nd'])).toEqual(['Home', 'Home_1', '_2nd']);
});
