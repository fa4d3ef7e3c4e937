/*
 * Runs the margin, grid, touch-size and touch-gap rules through the lint helper on small hand-made
 * widget lists and compares the findings, mostly their fix arguments. No state passes from one
 * test to the next; short local helpers build the widgets and pick out what is compared. The
 * expected numbers follow from a 480x272 display, an edge limit of 8, a recommended margin of 12
 * and a grid of 4.
 */
import { expect, test } from 'vitest';
import type { WidgetNode } from '../../../../model/widgets/widget-node.ts';
import { aButton, lint } from '../../../../testing/lint-widgets.ts';
import { aWidget } from '../../../../testing/records.ts';

test('a widget too close to the edge is moved to the margin', () => {
  expect(lint([aButton({ id: 'btn_ok', x: 0 })], 'margin')).toEqual([
    {
      rule: 'margin',
      severity: 'warning',
      widget: { id: 'btn_ok', varName: 'btn_ok' },
      screen: 'screen',
      message:
        'btn_ok is 0px from the left edge of the 480x272 display; keep at least 8px (12px is recommended) unless it is meant to be full-bleed.',
      hint: 'Move or resize it with widget_update, or make it span the whole width / height on purpose.',
      fix: { tool: 'widget_update', args: { id: 'btn_ok', x: 12 } },
    },
  ]);
  const fixes = (fields: Partial<WidgetNode>) =>
    lint([aButton(fields)], 'margin').map(({ fix }) => fix?.args);
  expect(fixes({ x: 0, y: 0, w: 480 })).toEqual([]);
  // At 476 wide, keeping 12px on the right would put x at 480 - 12 - 476 = -8, so the button is
  // narrowed to 480 - 2 * 12 = 456 instead.
  expect(fixes({ x: 2, w: 476 })).toEqual([{ id: 'lv_btn', x: 12, w: 456 }]);
  expect(fixes({ x: 376, y: 230 })).toEqual([{ id: 'lv_btn', x: 368, y: 220 }]);
  // A negative distance means that the widget runs past the edge, which the margin rule doesn't
  // report.
  expect(fixes({ x: -10 })).toEqual([]);
  // On the grid, and not from one edge to the other.
  expect(fixes({ x: 428, w: 50 })).toEqual([{ id: 'lv_btn', x: 416 }]);
  expect(fixes({ x: 4, w: 466 })).toEqual([{ id: 'lv_btn', x: 12, w: 456 }]);
  // What lies on a bar is as close to the edge as the bar.
  const bar = aWidget('lv_obj', { w: 480, h: 24 });
  const onBar = (fields: Partial<WidgetNode>) =>
    lint([bar, aButton({ y: 6, h: 12, ...fields })], 'margin').map(({ fix }) => fix?.args);
  // The bar spans the width but not the height, so y = 6 passes while x = 2 is still reported.
  expect([onBar({}), onBar({ x: 2 })]).toEqual([[], [{ id: 'lv_btn', x: 12 }]]);
});

test('places are rounded to the grid, small ones never onto the edge', () => {
  const fixOf = (type: string, fields: Partial<WidgetNode>) =>
    lint([aWidget(type, { x: 8, y: 8, ...fields })], 'grid').map(({ fix }) => fix?.args);
  expect(fixOf('lv_label', { x: 1, y: 6, w: 50 })).toEqual([{ id: 'lv_label', x: 4, y: 8 }]);
  // Unlike the label, lv_obj has its width rounded too. Its right edge, -1 + 50 = 49, is off the
  // grid, so the width itself goes up to 52.
  expect(fixOf('lv_obj', { x: -1, y: -6, w: 50 })).toEqual([{ id: 'lv_obj', x: 0, y: -4, w: 52 }]);
  // As far to the right as it may be.
  expect(fixOf('lv_label', { x: 435, w: 37 })).toEqual([{ id: 'lv_label', x: 432 }]);
  // Its lower edge is on the grid.
  expect(fixOf('lv_obj', { y: 150, h: 70 })).toEqual([{ id: 'lv_obj', y: 152, h: 68 }]);

  // Each by itself, they would stand 8 and 4 pixels apart.
  const places = (xs: readonly number[]) =>
    lint(
      xs.map((x) => aButton({ id: `at ${x}`, x, w: 100, y: 41 })),
      'grid',
    ).map(({ fix }) => fix?.args);
  expect(places([8, 114, 220])).toEqual([8, 114, 220].map((x) => ({ id: `at ${x}`, y: 40 })));
  // All three move by 2, so the gaps stay 8 and nothing holds the buttons back.
  expect(places([10, 118, 226]).map((fix) => fix?.x)).toEqual([12, 120, 228]);
});

test('widgets of one size keep it beside each other, and their gaps', () => {
  const found = (places: readonly Partial<WidgetNode>[]) =>
    lint(
      places.map((place, at) => aButton({ id: `b${at}`, ...place })),
      'grid',
    );
  const row = [20, 90, 160].map((x) => ({ x, w: 50 }));
  expect(found(row)).toEqual([]);
  // Two alike count as evenly spaced when their gap is a multiple of 4. Here it is 20, and
  // rounding 90 to 92 would make it 18.
  expect(found(row.slice(1))).toEqual([]);
  expect(found([20, 62, 104, 146].map((y) => ({ y, h: 42 })))).toEqual([]);
  expect(found([13, 106, 199, 292, 385].map((x) => ({ x, w: 82 })))).toEqual([]);
  expect(found([...row.slice(0, 2), { x: 161, w: 52 }]).map(({ fix }) => fix?.args)).toEqual([
    { id: 'b2', x: 160 },
  ]);
});

test('a finger needs room on a button and between two of them', () => {
  const at = (id: string, x: number, fields = {}) => aButton({ id, x, w: 40, ...fields });
  expect(lint([at('small', 20, { h: 30 })], 'touch-size')[0]).toMatchObject({
    message: 'small (lv_btn) is 40x30px, below the 40px minimum touch target.',
    fix: { args: { id: 'small', y: 36, h: 40 } },
  });
  // Keeping the middle would need y = 0, closer than the limit of 8, so the button grows
  // downwards.
  expect(lint([at('high', 20, { y: 8, h: 24 })], 'touch-size')[0]?.fix?.args).toEqual({
    id: 'high',
    h: 40,
  });
  // Neither off the grid nor too close to the edge.
  const places = [23, 237].map((y) => lint([at('low', 20, { y, h: 27 })], 'touch-size')[0]?.fix);
  // 23 rounds to 24 and rises by 4. 237 would end at 232 + 40 = 272, past 264, so it goes up to
  // 224.
  expect(places.map((fix) => fix?.args.y)).toEqual([20, 224]);
  // One too close, one that touches, one above, one on another page.
  const row = [at('c', 143), at('a', 20), at('b', 63), at('d', 103), at('e', 20, { y: 86 })];
  expect(lint([...row, at('f', 63, { parentSlot: 1 })], 'touch-gap').map((f) => f.message)).toEqual(
    [
      'a and b are 3px apart; keep at least 8px between tappable widgets.',
      'a and e are 6px apart; keep at least 8px between tappable widgets.',
    ],
  );
});
