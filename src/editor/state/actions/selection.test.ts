import { expect, test } from 'vitest';
import { anEditor } from '../../../testing/an-editor.ts';
import { aWidget } from '../../../testing/records.ts';
import { selectAllWidgets, selectSlot, selectWidget, selectWidgets } from './selection.ts';

test('a widget chosen additively joins the selection or leaves it', () => {
  const additive = { additive: true };
  const editor = anEditor({ selectedScreenId: 'screen' });
  editor.run(selectWidget, 'a').run(selectWidget, 'b', additive);
  expect(editor.state).toMatchObject({ selectedIds: ['a', 'b'], selectedId: 'b' });
  expect(editor.state.selectedScreenId).toBeNull();
  editor.run(selectWidget, 'b', additive).run(selectWidget, null, additive);
  expect(editor.state).toMatchObject({ selectedIds: ['a'], selectedId: 'a' });
  editor.run(selectWidgets, ['c', 'a', 'c'], additive);
  expect(editor.state).toMatchObject({ selectedIds: ['a', 'c'], selectedId: 'c' });
  const { state } = editor;
  expect(editor.run(selectWidgets, []).run(selectAllWidgets).state).toBe(state);
  expect(editor.run(selectWidget, null).state).toMatchObject({ selectedIds: [], selectedId: null });
});

test('selecting a page shows it', () => {
  const editor = anEditor({ widgets: [aWidget('lv_tabview', { id: 'tabs' })] });
  expect(editor.run(selectSlot, 'tabs', 2).state).toMatchObject({
    activeSlots: { tabs: 2 },
    selectedIds: ['tabs'],
    selectedSlot: 'tabs#2',
  });
});
