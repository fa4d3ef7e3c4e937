import { expect, test } from 'vitest';
import { absolutePosition } from '../../../model/geometry/absolute-position.ts';
import type { WidgetTree } from '../../../model/widgets/widget-node.ts';
import { anEditor } from '../../../testing/an-editor.ts';
import { aWidget } from '../../../testing/records.ts';
import {
  dropTreeNodeOnNode,
  dropWidgetIntoContainer,
  moveWidgetToScreenRoot,
} from './tree-drops.ts';

const size = { w: 20, h: 10 };

function aScreenWithPages() {
  return anEditor({
    widgets: [
      aWidget('lv_btn', { id: 'a', ...size }),
      aWidget('lv_btn', { id: 'b', ...size }),
      aWidget('lv_obj', {
        id: 'box',
        x: 50,
        y: 60,
        w: 100,
        h: 80,
        children: [aWidget('lv_obj', { id: 'inner', x: 5, y: 5, ...size })],
      }),
      aWidget('lv_tileview', {
        id: 'tiles',
        w: 100,
        h: 80,
        tilePages: ['T1', 'T2'],
        children: [
          aWidget('lv_label', { id: 'first', ...size }),
          aWidget('lv_label', { id: 'second', parentSlot: 1, ...size }),
        ],
      }),
    ],
    activeSlots: { tiles: 0 },
  });
}

const outline = (widgets: WidgetTree): string =>
  widgets
    .map(({ id, children }) => (children.length > 0 ? `${id}(${outline(children)})` : id))
    .join(' ');

test.each([
  { id: 'a', target: 'box', placement: 'before', gives: 'b box(inner) a tiles(first second)' },
  { id: 'a', target: 'box', placement: 'after', gives: 'b box(inner) a tiles(first second)' },
  { id: 'box', target: 'a', placement: 'after', gives: 'box(inner) a b tiles(first second)' },
  { id: 'a', target: 'box', placement: 'inside', gives: 'b box(inner a) tiles(first second)' },
  { id: 'a', target: 'inner', placement: 'before', gives: 'b box(inner a) tiles(first second)' },
  { id: 'inner', target: 'a', placement: 'before', gives: 'a b box tiles(first second) inner' },
  { id: 'box', target: 'inner', placement: 'inside', gives: 'a b box(inner) tiles(first second)' },
  { id: 'a', target: 'a', placement: 'before', gives: 'a b box(inner) tiles(first second)' },
] as const)('$id dropped $placement $target', ({ id, target, placement, gives }) => {
  const editor = aScreenWithPages().run(dropTreeNodeOnNode, id, target, placement);
  expect(outline(editor.widgets)).toBe(gives);
});

test('a widget dropped beside another one goes to its page, whichever page is shown', () => {
  const fromOutside = aScreenWithPages().run(dropTreeNodeOnNode, 'a', 'second', 'after');
  expect(fromOutside.widget('a')).toMatchObject({ x: 40, y: 35, parentSlot: 1 });
  const fromOtherPage = aScreenWithPages().run(dropTreeNodeOnNode, 'first', 'second', 'after');
  expect(fromOtherPage.widget('first').parentSlot).toBe(1);
  expect(fromOtherPage.undo().widget('first').parentSlot).toBeUndefined();
});

test('a widget lands in the middle of its new container, and at its corner when it is larger', () => {
  const editor = aScreenWithPages().run(dropWidgetIntoContainer, 'a', 'tiles', 1);
  expect(editor.widget('a')).toMatchObject({ x: 40, y: 35, parentSlot: 1 });
  editor
    .run(dropWidgetIntoContainer, 'box', 'inner')
    .run(dropWidgetIntoContainer, 'tiles', 'inner');
  expect(editor.widget('tiles')).toMatchObject({ x: 0, y: 0 });
});

test('a widget taken out of its container stays where it is on the display', () => {
  const editor = aScreenWithPages();
  const before = absolutePosition(editor.widgets, 'inner', 480, 'v8.3.11');
  editor.run(moveWidgetToScreenRoot, 'inner');
  expect(outline(editor.widgets)).toBe('a b box tiles(first second) inner');
  expect(editor.widget('inner')).toMatchObject({ ...before });
});
