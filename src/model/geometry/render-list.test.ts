/*
 * Checks the flat list of widgets to draw: its order, the origin each entry is placed from, what
 * is left out and where drawing is cut off.
 */
import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import { buildRenderList } from './render-list.ts';

const leaf = aWidget('lv_label', { id: 'leaf', x: 5, y: 6 });

test('widgets are listed from bottom to top with the origin of their parent', () => {
  const box = aWidget('lv_obj', { id: 'box', x: 10, y: 20, children: [leaf] });
  const top = aWidget('lv_btn', { id: 'top' });
  // A parent comes before its children. The leaf's offset is where the box's content begins, 100 +
  // 10 + 18 = 128, without the leaf's own x and y.
  expect(buildRenderList([box, top], {}, 480, 'v8.3.11', { x: 100, y: 100 })).toEqual([
    { widget: box, offsetX: 100, offsetY: 100, parentId: null },
    { widget: leaf, offsetX: 128, offsetY: 138, parentId: 'box' },
    { widget: top, offsetX: 100, offsetY: 100, parentId: null },
  ]);
});

test('what is hidden in the editor or lies on another page is not drawn', () => {
  const tabs = aWidget('lv_tabview', {
    id: 'tabs',
    tabPages: ['one', ' ', 'two'].map((name) => ({ id: name, name, content: '' })),
    children: [leaf, aWidget('lv_label', { id: 'second', parentSlot: 1, flags: ['hidden'] })],
  });
  const hidden = aWidget('lv_obj', { id: 'hidden', hidden: true, children: [leaf] });
  const drawn = (activeSlots = {}) =>
    buildRenderList([tabs, hidden], activeSlots, 480, 'v8.3.11').map(({ widget }) => widget.id);
  expect(drawn()).toEqual(['tabs', 'leaf']);
  // The LVGL flag 'hidden' does not keep `second` out of the list; only the editor's `hidden`
  // property drops a widget, along with its children.
  expect(drawn({ tabs: 1 })).toEqual(['tabs', 'second']);
  // Two pages have a name, so there is no third one to show.
  expect(drawn({ tabs: 2 })).toEqual(['tabs', 'leaf']);
});

test('a component instance and the page of a menu cut off what reaches out of them', () => {
  const instance = aWidget('ui_component', {
    id: 'instance',
    componentId: 'c',
    x: 250,
    w: 50,
    h: 50,
    children: [leaf],
  });
  const menu = aWidget('lv_menu', {
    id: 'menu',
    x: 10,
    w: 400,
    h: 300,
    menuItems: ['a'],
    children: [instance],
  });
  const clips = buildRenderList([menu], {}, 480, 'v8.3.11').map(({ clip }) => clip);
  // The menu's page starts at x 10 + 120 = 130 and ends at 408. The instance starts at 130 + 250 =
  // 380, so its 50 pixels are cut to 28 for the leaf.
  expect(clips).toEqual([
    undefined,
    { x: 130, y: 2, w: 278, h: 296 },
    { x: 380, y: 2, w: 28, h: 50 },
  ]);
});
