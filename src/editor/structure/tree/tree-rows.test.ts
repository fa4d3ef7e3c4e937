import { expect, test } from 'vitest';
import { aWidget } from '../../../testing/records.ts';
import { listTreeRows, treePathWithSlots, type TreeView } from './tree-rows.ts';

const closed: TreeView = { components: [], expanded: new Set(), isAllOpen: false };

/** Each key behind as many dots as it has rows above. */
function rowsOf(widgets: Parameters<typeof listTreeRows>[1], view: Partial<TreeView>) {
  const rows = listTreeRows('s', widgets, { ...closed, ...view });
  return rows.map(({ item, branches }) => '.'.repeat(branches.length) + item.key);
}

const menu = aWidget('lv_menu', {
  id: 'menu',
  menuItems: ['Main', ' ', 'Help'],
  children: [
    aWidget('lv_label', { id: 'back' }),
    aWidget('lv_label', { id: 'front', parentSlot: 0 }),
    aWidget('lv_obj', {
      id: 'second',
      parentSlot: 1,
      children: [aWidget('lv_btn', { id: 'deep' })],
    }),
    aWidget('lv_label', { id: 'lost', parentSlot: 2 }),
  ],
});

test('the front-most widget stands on top, and pages have rows of their own', () => {
  const widgets = [menu, aWidget('lv_btn', { id: 'ok' })];
  expect(rowsOf(widgets, { isAllOpen: true })).toEqual([
    'root:s',
    '.ok',
    '.menu',
    '..slot:menu#0',
    '...front',
    '...back',
    '..slot:menu#1',
    '...second',
    '....deep',
  ]);
});

test('only what was opened shows the rows below it', () => {
  const card = { id: 'card', name: 'Card', w: 9, h: 9, widgets: [menu] };
  const instance = aWidget('ui_component', { id: 'i', componentId: 'card' });
  const view = { components: [card], expanded: new Set(['root:s', 'i', 'menu']) };
  expect(rowsOf([instance, menu], view)).toEqual([
    'root:s',
    '.menu',
    '..slot:menu#0',
    '..slot:menu#1',
    '.i',
    '..i::menu',
  ]);
  // Even when all else is, as in a search.
  expect(rowsOf([instance], { ...view, expanded: new Set(), isAllOpen: true })).toEqual([
    'root:s',
    '.i',
    '..i::menu',
  ]);
});

test('the way to widgets leads through the pages that they lie on', () => {
  const pathTo = (...ids: string[]) => treePathWithSlots([menu], new Set(ids));
  expect(pathTo('deep')).toEqual(['menu', 'slot:menu#1', 'second']);
  expect(pathTo('deep', 'second', 'menu')).toEqual(['menu', 'slot:menu#1', 'second']);
  expect(pathTo('menu', 'lost')).toEqual([]);
});
