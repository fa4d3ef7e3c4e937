import { expect, test } from 'vitest';
import { anEditor } from '../../../testing/an-editor.ts';
import { aWidget } from '../../../testing/records.ts';
import { removeWidget } from './deleting.ts';
import { updateKeyboardBinding } from './keyboard-binding.ts';

const widgets = [
  aWidget('lv_keyboard', { id: 'keys', properties: { target_textarea: 'one' } }),
  aWidget('lv_textarea', { id: 'one' }),
  aWidget('lv_textarea', { id: 'two' }),
];

/** The keyboard's text areas, the one it names, and the number of events that each has for it. */
function bindingsOf(editor: ReturnType<typeof anEditor>) {
  const { keyboardTargetIds, properties } = editor.widget('keys');
  const events = editor.widgets.map((widget) => widget.events?.length ?? 0);
  return [keyboardTargetIds, properties.target_textarea, events];
}

test('a keyboard serves text areas in the order in which they were bound', () => {
  const editor = anEditor({ widgets });
  editor.run(updateKeyboardBinding, 'keys', 'two', true);
  expect(bindingsOf(editor)).toEqual([['one', 'two'], 'one', [0, 2, 2]]);
  editor.run(updateKeyboardBinding, 'keys', 'one', false);
  expect(bindingsOf(editor)).toEqual([['two'], 'two', [0, 0, 2]]);
  const { state } = editor;
  editor
    .run(updateKeyboardBinding, 'keys', 'two', true)
    .run(updateKeyboardBinding, 'one', 'two', true);
  expect(editor.state).toBe(state);
});

test('whichever of the two is deleted, nothing of the binding is left', () => {
  const bound = anEditor({ widgets }).run(updateKeyboardBinding, 'keys', 'two', true).state;
  expect(bindingsOf(anEditor(bound).run(removeWidget, 'one'))).toEqual([['two'], 'two', [0, 2]]);
  const withoutKeys = anEditor(bound).run(removeWidget, 'keys').widgets;
  expect(withoutKeys.map(({ events }) => events)).toEqual([[], []]);
});
