/*
 * Checks the insets of a widget and the split of a menu on a display of 480 px in LVGL 8. The
 * expected numbers include the theme's own padding and border, so a change to the theme tables can
 * break them too.
 */
import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import type { StyleChange, StyleValue } from '../styles/style-change.ts';
import { contentInsets, menuPageLayout, styleInsets } from './theme-layout.ts';

const own = (property: string, value: StyleValue): StyleChange => ({
  property,
  value,
  part: 'main',
  state: 'default',
});

test('a side has its own padding, else that of all sides, else that of the theme', () => {
  const plain = aWidget('lv_obj');
  expect(contentInsets(plain, 480, 'v8.3.11')).toEqual({
    left: 18,
    right: 18,
    top: 18,
    bottom: 18,
  });

  // A padding of 0 counts as set: only the border of 2 remains on the left, while the other sides
  // keep 16 + 2.
  const oneSide = aWidget('lv_obj', { styleChanges: [own('pad_left', 0)] });
  expect(contentInsets(oneSide, 480, 'v8.3.11')).toEqual({
    left: 2,
    right: 18,
    top: 18,
    bottom: 18,
  });

  // The left side gets 2 + 1 and the others 5 + 1. The defaults of 9 must not show up anywhere.
  const styleChanges = [own('pad_all', 5), own('pad_left', 2), own('border_width', 1)];
  const allSides = { left: 3, right: 6, top: 6, bottom: 6 };
  expect(contentInsets(aWidget('lv_obj', { styleChanges }), 480, 'v8.3.11')).toEqual(allSides);
  expect(styleInsets(styleChanges, { pad: 9, borderWidth: 9 })).toEqual(allSides);
});

test('the page of a menu is what its sidebar leaves, and never less than nothing', () => {
  // The insets leave 400 - 4 = 396 px. Of these 30% is 118.8, cut to 118, so the page starts at 2
  // + 118 and is 278 wide.
  const menu = aWidget('lv_menu', { w: 400, h: 300 });
  expect(menuPageLayout(menu, 480, 'v8.3.11')).toEqual({
    insetLeft: 2,
    insetTop: 2,
    insetRight: 2,
    insetBottom: 2,
    sidebarWidth: 118,
    page: { x: 120, y: 2, w: 278, h: 296 },
  });
  expect(menuPageLayout({ ...menu, w: 3, h: 3 }, 480, 'v8.3.11').page).toEqual({
    x: 2,
    y: 2,
    w: 0,
    h: 0,
  });
});
