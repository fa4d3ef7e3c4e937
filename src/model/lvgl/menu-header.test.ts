/*
 * Checks the estimated size of a menu's header parts and the completion of border sides on its
 * button box. The expected heights are sums of padding, border and line height for LVGL 8 at a
 * resolution of 480.
 */
import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import { ensureButtonBoxBorderSide, estimateMenuHeaderSize } from './menu-header.ts';

const change = (part: string, state: string, property: string, value: string | number) => ({
  part,
  state,
  property,
  value,
});

test('the head of a menu is as wide as its sidebar and as high as its text needs', () => {
  const plain = aWidget('lv_menu', { w: 400 });
  // The height is the tiny padding twice plus the line height of the 14 px default font, without a
  // border: 5 + 5 + 16 = 26.
  expect(estimateMenuHeaderSize(plain, 'title', 'default', 480, 'v8.3.11')).toEqual({
    width: 116,
    height: 26,
  });
  // The button box has the small padding and a border of 1 px on both edges: 10 + 10 + 2 + 16 =
  // 38.
  expect(estimateMenuHeaderSize(plain, 'buttonBox', 'default', 480, 'v8.3.11')).toEqual({
    width: 116,
    height: 38,
  });

  const styled = aWidget('lv_menu', {
    w: 400,
    styleChanges: [
      change('buttonBox', 'default', 'pad_top', 0),
      change('buttonBox', 'checked', 'border_width', 3),
      change('items', 'default', 'font_size', 28),
    ],
  });
  // The top padding falls back to the default state, the bottom one to the theme, the border of 3
  // counts twice, and 30 is the line height of the 28 px font set on the items.
  expect(estimateMenuHeaderSize(styled, 'buttonBox', 'checked', 480, 'v8.3.11').height).toBe(
    0 + 10 + 6 + 30,
  );
});

test('a border of the button box shows on all sides unless some were chosen', () => {
  const chosen = [
    change('buttonBox', 'default', 'border_width', 1),
    change('buttonBox', 'default', 'border_side', 'LEFT'),
    change('main', 'checked', 'border_width', 1),
  ];
  // The default state already has a side and the checked border belongs to main, so nothing is
  // missing and the very same array comes back.
  expect(ensureButtonBoxBorderSide(chosen)).toBe(chosen);

  // A colour alone is enough to need a side, and only for its own state: default keeps LEFT.
  const colored = change('buttonBox', 'checked', 'border_color', '#ff0000');
  expect(ensureButtonBoxBorderSide([...chosen, colored])).toEqual([
    ...chosen,
    colored,
    change('buttonBox', 'checked', 'border_side', 'FULL'),
  ]);
});
