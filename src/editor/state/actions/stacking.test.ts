import { expect, test } from 'vitest';
import { anEditor } from '../../../testing/an-editor.ts';
import { aWidget } from '../../../testing/records.ts';
import {
  bringForward,
  bringToFront,
  reorderWidgetLayer,
  sendBackward,
  sendToBack,
} from './stacking.ts';

const buttons = (ids: string) => [...ids].map((id) => aWidget('lv_btn', { id }));

test.each([
  ['one forward', bringForward, 'B', 'ACBD'],
  ['one back', sendBackward, 'B', 'BACD'],
  ['to the front', bringToFront, 'B', 'ACDB'],
  ['to the back', sendToBack, 'C', 'CABD'],
  ['past a neighbour together', bringForward, 'BA', 'CABD'],
  ['as far as there is room', bringForward, 'BD', 'ACBD'],
  ['back as far as there is room', sendBackward, 'CA', 'ACBD'],
  ['to the front together', bringToFront, 'CA', 'BDAC'],
  ['to the back together', sendToBack, 'DB', 'BDAC'],
])('widgets go %s, and the canvas restacks all siblings', (_, restack, ids, expected) => {
  const editor = anEditor({ widgets: [aWidget('lv_obj', { children: buttons('ABCD') })] });
  editor.run(restack, [...ids]);
  expect(order(editor.widget('lv_obj').children)).toBe(expected);
  expect(editor.sent).toEqual(foreground(expected));
  expect(order(editor.undo().widget('lv_obj').children)).toBe('ABCD');
});

test.each([
  ['behind a sibling further on', 'A', 'C', 'BCAD'],
  ['before a sibling further back', 'D', 'B', 'ADBC'],
])('a widget is dragged %s', (_, id, targetId, expected) => {
  const editor = anEditor({ widgets: buttons('ABCD') }).run(reorderWidgetLayer, id, targetId);
  expect(order(editor.widgets)).toBe(expected);
  expect(editor.sent).toEqual(foreground(expected));
});

test('widgets that have no further to go stay, without a word', () => {
  const editor = anEditor({ widgets: buttons('ABC') });
  const { state } = editor;
  editor.run(sendBackward, ['B', 'A']).run(sendToBack, ['A']).run(bringForward, ['B', 'C']);
  editor.run(reorderWidgetLayer, 'A', 'gone').run(bringToFront, ['gone']);
  expect(editor.state).toBe(state);
});

const order = (widgets: readonly { readonly id: string }[]) => widgets.map(({ id }) => id).join('');

const foreground = (ids: string) =>
  [...ids].map((widgetId) => ({ to: 'canvas', command: { type: 'MOVE_FOREGROUND', widgetId } }));
