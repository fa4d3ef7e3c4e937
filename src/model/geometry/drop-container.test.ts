/*
 * Checks which container a drop lands in and where that container's children begin. The helper
 * fixes the tree's origin at 0, 0 and leaves out `turnBack`, so the cases depend on stacking,
 * nesting, exclusion and shown pages alone.
 */
import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import type { WidgetTree } from '../widgets/widget-node.ts';
import { findDropContainer } from './drop-container.ts';
import type { ActiveSlots } from './paged-containers.ts';

const inner = aWidget('lv_obj', { id: 'inner', x: 150, w: 50, h: 50 });
const outer = aWidget('lv_obj', { id: 'outer', x: 10, y: 10, w: 100, h: 100, children: [inner] });
const label = aWidget('lv_label', { id: 'label', w: 400, h: 400 });
const tree = [outer, label];

function dropContainer(
  widgets: WidgetTree,
  x: number,
  y: number,
  excludedId: string | null = null,
  activeSlots: ActiveSlots = {},
) {
  const display = { origin: { x: 0, y: 0 }, dispRes: 480, versionId: 'v8.3.11' };
  return findDropContainer(widgets, { x, y }, { ...display, excludedId, activeSlots });
}

test('a drop finds the innermost container, also where it reaches out of its parent', () => {
  // Children of `outer` start at 10 + 18 = 28, so `inner` spans x 178 to 228, beyond its parent's
  // right edge at 110. Its own children start at 178 + 18 = 196.
  expect(dropContainer(tree, 200, 50)).toEqual({
    id: 'inner',
    originX: 196,
    originY: 46,
  });
  expect(dropContainer(tree, 50, 50)).toEqual({ id: 'outer', originX: 28, originY: 28 });
  // The right edge is exclusive: `outer` ends at 110. The label covers the point but is no
  // container and has no children.
  expect(dropContainer(tree, 110, 50)).toBeUndefined();
});

test('of two containers under the point the upper one is found', () => {
  const upper = aWidget('lv_obj', { id: 'upper', w: 400, h: 400 });
  expect(dropContainer([outer, upper], 200, 50)?.id).toBe('upper');
  expect(dropContainer([outer, { ...upper, hidden: true }], 200, 50)?.id).toBe('inner');
});

test('a dragged container takes neither itself nor what it holds for a target', () => {
  expect(dropContainer(tree, 200, 50, 'outer')).toBeUndefined();
  // With `inner` skipped nothing is left, since x 200 lies outside `outer`.
  expect(dropContainer(tree, 200, 50, 'inner')).toBeUndefined();
});

test('only the page that is shown takes a drop', () => {
  const children = [{ ...inner, parentSlot: 1 }];
  const tiles = aWidget('lv_tileview', { id: 'tiles', tilePages: ['a', 'b'], children });
  const found = (activeSlots: Record<string, number>) =>
    dropContainer([tiles], 175, 10, null, activeSlots)?.id;
  // Without an entry page 0 is shown, which leaves out the child on page 1.
  expect([found({}), found({ tiles: 1 })]).toEqual([undefined, 'inner']);
});

test('a tab view without tabs has no page that could take a drop', () => {
  const tabs = aWidget('lv_tabview', { id: 'tabs', w: 400, h: 400, tabPages: [] });
  expect(dropContainer([outer, tabs], 200, 50)?.id).toBe('inner');
});
