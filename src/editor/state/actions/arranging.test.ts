import { expect, test } from 'vitest';
import { anEditor } from '../../../testing/an-editor.ts';
import { aWidget } from '../../../testing/records.ts';
import { alignSelectedWidgets, distributeSelectedWithGap } from './arranging.ts';

test('a single widget is aligned in its parent or on the display, to the half pixel', () => {
  // The parent has 18 px of border and padding on each side.
  const child = aWidget('lv_btn', { id: 'child', w: 31 });
  const widgets = [aWidget('lv_obj', { id: 'box', w: 100, children: [child] })];
  const inBox = anEditor({ widgets, selectedIds: ['child'] });
  expect(inBox.run(alignSelectedWidgets, 'h-center').widget('child').x).toBe(16.5);
  const onDisplay = anEditor({ widgets, selectedIds: ['box'] });
  expect(onDisplay.run(alignSelectedWidgets, 'right').widget('box').x).toBe(380);
});

test('widgets of different parents line up on the canvas', () => {
  const noPadding = ['pad_left', 'pad_top', 'border_width'].map((property) => ({
    property,
    part: 'main',
    state: 'default',
    value: 0,
  }));
  const child = aWidget('lv_btn', { id: 'child', x: 5 });
  const box = aWidget('lv_obj', { id: 'box', x: 50, styleChanges: noPadding, children: [child] });
  const widgets = [box, aWidget('lv_btn', { id: 'ok', x: 20 })];
  const editor = anEditor({ widgets, selectedIds: ['ok', 'child'] });
  editor.run(alignSelectedWidgets, 'left');
  expect([editor.widget('child').x, editor.widget('ok').x]).toEqual([-30, 20]);
});

test('a changed gap replaces the one before in the same undo step', () => {
  const widgets = ['a', 'b'].map((id) => aWidget('lv_btn', { id, w: 10 }));
  const editor = anEditor({ widgets, selectedIds: ['a', 'b'] });
  for (const gap of [1, 12, NaN]) {
    editor.run(distributeSelectedWithGap, 'h', gap, { mergeKey: 'gap' });
  }
  expect(editor.widget('b').x).toBe(22);
  expect(editor.state.past).toHaveLength(1);
});

test('nothing lines up with a keyboard', () => {
  const widgets = [aWidget('lv_keyboard', { x: 9 }), aWidget('lv_btn', { x: 5 })];
  const editor = anEditor({ widgets, selectedIds: ['lv_keyboard', 'lv_btn'] });
  const { state } = editor;
  expect(editor.run(alignSelectedWidgets, 'left').state).toBe(state);
});
