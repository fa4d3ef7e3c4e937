import { expect, test } from 'vitest';
import { anEditor, type TestEditor } from '../../../testing/an-editor.ts';
import { aWidget } from '../../../testing/records.ts';
import {
  bringForward,
  bringToFront,
  reorderWidgetLayer,
  sendBackward,
  sendToBack,
} from './stacking.ts';

test.each<[string, (editor: TestEditor) => TestEditor, string]>([
  ['one forward', (editor) => editor.run(bringForward, 'B'), 'ACBD'],
  ['one back', (editor) => editor.run(sendBackward, 'B'), 'BACD'],
  ['to the front', (editor) => editor.run(bringToFront, 'B'), 'ACDB'],
  ['to the back', (editor) => editor.run(sendToBack, 'C'), 'CABD'],
  ['behind a sibling further on', (editor) => editor.run(reorderWidgetLayer, 'A', 'C'), 'BCAD'],
  ['before a sibling further back', (editor) => editor.run(reorderWidgetLayer, 'D', 'B'), 'ADBC'],
])('a widget goes %s, and the canvas restacks all siblings', (_, restack, expected) => {
  const children = [...'ABCD'].map((id) => aWidget('lv_btn', { id }));
  const editor = restack(anEditor({ widgets: [aWidget('lv_obj', { children })] }));
  const order = editor.widget('lv_obj').children.map(({ id }) => id);
  expect(order.join('')).toBe(expected);
  expect(editor.sent).toEqual(
    order.map((widgetId) => ({ to: 'canvas', command: { type: 'MOVE_FOREGROUND', widgetId } })),
  );
});

test('a widget that has no further to go stays, without a word', () => {
  const editor = anEditor({ widgets: [aWidget('lv_btn', { id: 'A' }), aWidget('lv_btn')] });
  const { state } = editor;
  editor.run(sendBackward, 'A').run(sendToBack, 'A').run(bringForward, 'lv_btn');
  editor.run(reorderWidgetLayer, 'A', 'gone').run(bringToFront, 'gone');
  expect(editor.state).toBe(state);
});
