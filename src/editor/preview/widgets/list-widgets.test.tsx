/*
 * Checks the previews of several widgets in two ways: by the pure layout functions, whose numbers
 * can be compared exactly, and by the drawn markup, in which texts and colours are searched.
 * `textsIn` drops the tags and keeps the texts in the order of the markup. Versions of LVGL are
 * passed in where the expected result differs between them.
 */
import { expect, test } from 'vitest';
import { aLook, drawWidget } from '../../../testing/draw-widget.tsx';
import { aWidget } from '../../../testing/records.ts';
import { calendarDays } from './calendar-days.ts';
import { layoutList } from './list-layout.ts';
import { layoutRoller, rollerHeight } from './roller-layout.ts';

/** What one can read in a preview, from the top. */
const textsIn = (html: string) => html.split(/<[^>]*>/).filter((text) => text);

test('a list without items shows the usual ones, and its first button in the previewed state', () => {
  const list = aWidget('lv_list', { w: 180, h: 200 });
  const texts = textsIn(drawWidget(list)).filter((text) => /^\w+$/.test(text));
  expect(texts).toEqual(['File', 'New', 'Open', 'Save', 'Delete']);

  // The cut goes through the button's own text, so its opening tag with the filter is in the first
  // half, and the later buttons are in the second.
  const [beforeNew, behindNew] = drawWidget(list, { state: 'pressed' }).split('New');
  expect(beforeNew).toContain('brightness');
  expect(behindNew).not.toContain('brightness');
});

test('buttons of a list have room for the borders that LVGL counts', () => {
  const height = (versionId: string, side: string) => {
    const styleChanges = Object.entries({ border_width: 5, border_side: side }).map(
      ([property, value]) => ({ property, value, part: 'item_btn', state: 'default' }),
    );
    const list = aWidget('lv_list', { listItems: [{ type: 'button', text: 'a' }], styleChanges });
    return layoutList(aLook(list, { versionId })).rows[0]?.box.h ?? 0;
  };
  // With 8.3 a border at the top takes room at the bottom as well, so both heights contain 2 * 5.
  // With 9.6 only drawn sides count: 10 against 5.
  expect(height('v8.3.11', 'FULL') - height('v8.3.11', 'TOP')).toBe(0);
  expect(height('v9.6.0', 'FULL') - height('v9.6.0', 'TOP')).toBe(5);
});

test('a dropdown shows its list only to who styles it, and the last option for one too many', () => {
  const dropdown = aWidget('lv_dropdown', {
    dropdownOptions: ['a', 'b', 'c'],
    properties: { selected: 5, symbol: '▾' },
  });
  expect(textsIn(drawWidget(dropdown))).toEqual(['c', '▾']);
  // An open list adds its three options, and then the selected one once more.
  expect(textsIn(drawWidget(dropdown, { part: 'list' }))).toEqual(['c', '▾', 'a', 'b', 'c', 'c']);
});

test('a roller is as high as its rows, and may go round', () => {
  const size = { visibleCount: 3, border: 2, lineSpace: 4, lineHeight: 20 };
  const spec = {
    ...size,
    height: rollerHeight(size),
    content: { y: 2, h: 72 },
    options: ['a', 'b', 'c'],
    selected: 1,
    isInfinite: true,
    selectedLineHeight: 20,
  };
  const { rows } = layoutRoller(spec);
  // Three rows of 20 + 4 and a border of 2 above and below: 72 + 4 = 76.
  expect(spec.height).toBe(76);
  expect(rows.map(({ text }) => text).join('')).toBe('bcabcab');
  // Rows are 24 apart. The selected "b" is the fourth, at 28, so that its middle, 38, is that of
  // the content: 2 + 72 / 2.
  expect(rows.map(({ top }) => top)).toEqual([-44, -20, 4, 28, 52, 76, 100]);
  expect(layoutRoller({ ...spec, isInfinite: false }).rows.map(({ text }) => text)).toEqual([
    'a',
    'b',
    'c',
  ]);
  expect(layoutRoller({ ...spec, isInfinite: false, selected: 7 }).selectedText).toBe('c');
  const padded = layoutRoller({ ...spec, content: { y: 12, h: 62 } });
  // The middle of this content is 12 + 62 / 2 = 43, which is 5 lower than before, so the first row
  // moves from -44 to -39.
  expect(padded.rows[0]?.top).toBe(-39);
});

test('cells of a table are touched, and never checked or disabled', () => {
  const styleChanges = ['pressed', 'checked', 'disabled'].map((state) => ({
    property: 'text_color',
    value: '#123456',
    part: 'items',
    state,
  }));
  const table = aWidget('lv_table', { tableCells: [['a', 'b']], styleChanges });
  // The hexadecimal colour 12 34 56 is 18, 52, 86 in decimals. The bracket stays open so that the
  // opacity doesn't matter.
  const isColored = (state: string) =>
    drawWidget(table, { state, part: 'items' }).includes('rgba(18, 52, 86');
  expect(['pressed', 'checked', 'disabled'].map(isColored)).toEqual([true, false, false]);
});

test('a calendar shows six weeks from a Sunday', () => {
  const february = calendarDays(2026, 2);
  expect(february[0]).toEqual({ day: 1, isOfMonth: true });
  expect(february.filter(({ isOfMonth }) => isOfMonth)).toHaveLength(28);
  // 1 December 2025 is a Monday, so the first cell belongs to the last day of November.
  expect(calendarDays(2025, 12).slice(0, 2)).toEqual([
    { day: 30, isOfMonth: false },
    { day: 1, isOfMonth: true },
  ]);
  const calendar = aWidget('lv_calendar', { properties: { year: 2026, month: 2, day: 14 } });
  expect(drawWidget(calendar)).toContain('2026 February');
});

test('a calendar’s names and days of other months have the style of disabled days', () => {
  const red = { property: 'text_color', part: 'items', state: 'disabled', value: '#ff0000' };
  const calendar = aWidget('lv_calendar', {
    properties: { year: 2026, month: 2, day: 14 },
    styleChanges: [red],
  });
  const greyRed = 'color:rgba(240, 112, 112, 1)';
  // Splitting gives one piece more than there are matches, hence the `1 +` in the expected
  // lengths.
  const greyRedIn = (versionId: string) => drawWidget(calendar, { versionId }).split(greyRed);
  // LVGL 8 has a grey of its own for the days.
  expect(greyRedIn('v8.3.11')).toHaveLength(1 + 7);
  // Seven names, and the 42 - 28 = 14 cells that February leaves to other months.
  expect(greyRedIn('v9.6.0')).toHaveLength(1 + 7 + 14);
});
