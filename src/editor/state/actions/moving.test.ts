import { expect, test } from 'vitest';
import { anEditor } from '../../../testing/an-editor.ts';
import { aWidget } from '../../../testing/records.ts';
import { applyWidgetPositions, moveSelectedWidgets, reparentWidget } from './moving.ts';

test('a selected child of a selected container moves with it and once more by itself', () => {
  const child = aWidget('lv_btn', { id: 'child', x: 10 });
  const box = aWidget('lv_obj', { id: 'box', x: 100, children: [child] });
  const other = aWidget('lv_btn', { id: 'other', x: 1 });
  const editor = anEditor({ widgets: [box, other], selectedIds: ['child', 'box'] });
  editor.run(moveSelectedWidgets, 5, 0);
  expect([editor.widget('box').x, editor.widget('child').x]).toEqual([105, 15]);
  expect(editor.widget('other')).toBe(other);
  expect(editor.sent).toEqual([
    { to: 'canvas', command: { type: 'SET_POSITION', widgetId: 'box', x: 105, y: 0 } },
    { to: 'canvas', command: { type: 'SET_POSITION', widgetId: 'child', x: 15, y: 0 } },
  ]);
});

test('positions are rounded, and widgets that stay where they are make no undo step', () => {
  const editor = anEditor({ widgets: [aWidget('lv_btn', { id: 'ok', x: 10 })] });
  const { state } = editor;
  expect(editor.run(applyWidgetPositions, [{ id: 'ok', x: 10.4, y: -0.2 }]).state).toBe(state);
  expect(editor.run(applyWidgetPositions, [{ id: 'ok', x: 10.5, y: 0 }]).widget('ok').x).toBe(11);
});

const tabs = aWidget('lv_tabview', {
  id: 'tabs',
  tabPages: ['a', 'b'].map((name) => ({ id: name, name, content: '' })),
  children: [aWidget('lv_obj', { id: 'inner' })],
});
const widgets = [tabs, aWidget('lv_btn', { id: 'ok' }), aWidget('lv_keyboard', { id: 'keys' })];

test('a widget dropped on a container comes to its front, on the page that is shown', () => {
  const editor = anEditor({ widgets, activeSlots: { tabs: 1 } });
  editor.run(reparentWidget, 'ok', 'tabs', 5, 6);
  expect(editor.widget('tabs').children).toEqual([
    ...tabs.children,
    aWidget('lv_btn', { id: 'ok', x: 5, y: 6, parentSlot: 1 }),
  ]);
  expect(editor.sent).toEqual([
    { to: 'canvas', command: { type: 'SET_PARENT', widgetId: 'ok', parentId: 'tabs' } },
    { to: 'canvas', command: { type: 'SET_POSITION', widgetId: 'ok', x: 5, y: 6 } },
  ]);
  const { state } = editor;
  expect(editor.run(reparentWidget, 'ok', 'tabs', 5, 6).state).toBe(state);
  editor.run(reparentWidget, 'ok', null, 0, 0);
  expect(editor.widgets.at(-1)).toEqual(aWidget('lv_btn', { id: 'ok' }));
});

test.each([
  ['keys', 'tabs'],
  ['tabs', 'tabs'],
  ['tabs', 'inner'],
  ['inner', 'ok'],
  ['gone', 'tabs'],
  ['ok', 'gone'],
])('%s does not go into %s', (id, parentId) => {
  const editor = anEditor({ widgets });
  const { state } = editor;
  expect(editor.run(reparentWidget, id, parentId, 0, 0).state).toBe(state);
});
