import { expect, test } from 'vitest';
import { anEditor } from '../../testing/an-editor.ts';
import { aWidget } from '../../testing/records.ts';
import { buildScene } from './canvas-scene.ts';
import { beginWidgetDrag, dragWidgets, dropWidget, type WidgetDrag } from './widget-drag.ts';

// Without a border or padding, x 0 in it is its own left edge.
const plain = ['border_width', 'pad_all'].map((property) => ({
  property,
  part: 'main',
  state: 'default',
  value: 0,
}));
const inner = aWidget('lv_btn', { id: 'inner', x: 10, y: 10 });
const widgets = [
  aWidget('lv_obj', { id: 'box', x: 100, w: 200, h: 200, styleChanges: plain, children: [inner] }),
  aWidget('lv_btn', { id: 'free', x: 7, y: 300, w: 31 }),
];

function drag(id: string, selectedIds: readonly string[] = [id]): WidgetDrag {
  const { state } = anEditor({ widgets });
  const begun = beginWidgetDrag(buildScene(state), widgets, selectedIds, id);
  if (!begun) throw new Error(`no widget ${id}`);
  return begun;
}

test('a selection moves as one, whatever lies in what', () => {
  const group = drag('inner', ['inner', 'box', 'free']);
  expect(group.ids).toEqual(['box', 'free']);
  expect([...group.movingIds]).toEqual(['box', 'free', 'inner']);
  expect(group.bounds).toEqual({ x: 7, y: 0, w: 293, h: 340 });
  // All that "inner" could be aligned with moves along.
  expect(dragWidgets(group, 1.4, 2)).toEqual({ dx: 1, dy: 2, guides: [] });
});

test('a widget is drawn to its neighbours, but not by a press alone', () => {
  const free = drag('free');
  const guide = { orientation: 'vertical', position: 100 };
  expect(dragWidgets(free, 90, 50)).toEqual({ dx: 93, dy: 50, guides: [guide] });
  expect(dragWidgets(free, -5, 50).guides).toEqual([{ orientation: 'vertical', position: 0 }]);
  expect(dragWidgets(free, -0.4, 0.4)).toEqual({ dx: 0, dy: 0, guides: [] });
});

test('a dropped widget stays under the pointer, whatever it then lies in', () => {
  const frame = { x: 40, y: 40, w: 100, h: 100 };
  const container = { id: 'box', originX: 100, originY: 0 };
  const place = (id: string, inBox: boolean) =>
    dropWidget(drag(id), 5, 6, inBox ? container : undefined, frame);
  expect(place('inner', true)).toEqual({ id: 'inner', parentId: 'box', x: 15, y: 16 });
  expect(place('inner', false)).toEqual({ id: 'inner', parentId: null, x: 75, y: -24 });
  expect(place('free', true)).toEqual({ id: 'free', parentId: 'box', x: -88, y: 306 });
});
