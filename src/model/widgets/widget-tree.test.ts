import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import { filterWidgetsDeep, findParentId, mapWidgetTree, updateWidgetIn } from './widget-tree.ts';

const leaf = aWidget('lv_label', { id: 'leaf' });
const box = aWidget('lv_obj', { id: 'box', children: [leaf] });
const other = aWidget('lv_btn', { id: 'other' });
const tree = [box, other];

test('a change rebuilds the path to the widget and leaves its neighbours as they are', () => {
  const changed = updateWidgetIn(tree, 'leaf', (widget) => ({ ...widget, x: 7 }));
  expect(changed).toEqual([{ ...box, children: [{ ...leaf, x: 7 }] }, other]);
  expect(changed[1]).toBe(other);
});

test('a change that changes nothing gives back the same tree', () => {
  expect(updateWidgetIn(tree, 'nobody', (widget) => ({ ...widget, x: 7 }))).toBe(tree);
  expect(mapWidgetTree(tree, (widget) => widget)).toBe(tree);
  expect(filterWidgetsDeep(tree, () => true)).toBe(tree);
});

test('a dropped widget takes its children along', () => {
  expect(filterWidgetsDeep(tree, (widget) => widget.id !== 'box')).toEqual([other]);
});

test('the parent of a widget is its container, none at the top, absent for a stranger', () => {
  expect(['leaf', 'box', 'nobody'].map((id) => findParentId(tree, id))).toEqual([
    'box',
    null,
    undefined,
  ]);
});
