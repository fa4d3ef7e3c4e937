import { expect, test } from 'vitest';
import type { DeletedVarNameReference } from '../../model/events/deleted-references.ts';
import { anEditor } from '../../testing/an-editor.ts';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { askingActions } from './asking.ts';
import { removeWidgets } from './deleting.ts';
import { selectWidget } from './selection.ts';

test('deleting takes along what stands inside and what aimed at it', () => {
  const aimAt = (targetWidgetId: string) =>
    ({ id: targetWidgetId, type: 'widget-action', targetWidgetId }) as const;
  const actions = [aimAt('child'), aimAt(''), aimAt('ok')];
  const event = { id: 'e', code: 'LV_EVENT_CLICKED', actions };
  const ok = aWidget('lv_btn', { id: 'ok', events: [event] });
  const box = aWidget('lv_obj', { id: 'box', children: [aWidget('lv_btn', { id: 'child' })] });
  const editor = anEditor({
    widgets: [box, ok],
    selectedIds: ['ok', 'child'],
    selectedId: 'child',
  });
  editor.run(removeWidgets, ['box']);
  expect(editor.state.widgets).toEqual([
    { ...ok, events: [{ ...event, actions: [aimAt(''), aimAt('ok')] }] },
  ]);
  expect(editor.state).toMatchObject({ selectedIds: ['ok'], selectedId: 'ok' });
  expect(editor.sent).toEqual([
    { to: 'canvas', command: { type: 'DELETE_WIDGET', widgetId: 'box' } },
  ]);
  const { state } = editor;
  expect(editor.run(removeWidgets, ['box']).state).toBe(state);
});

/** The code of one screen names the button "lamp" of the edited one. */
function anEditorWithCode(answer: (references: readonly DeletedVarNameReference[]) => boolean) {
  const code = { id: 'a', type: 'custom-code', customCode: 'lv_led_on(lamp);' } as const;
  const event = { id: 'e', code: 'LV_EVENT_CLICKED', actions: [code] };
  const screens = [aScreen(), aScreen({ id: 'other', name: 'other', events: [event] })];
  const editor = anEditor({
    kzProject: aProject({ screens }),
    widgets: [aWidget('lv_led', { id: 'lamp' }), aWidget('lv_btn', { id: 'ok' })],
    selectedIds: ['lamp'],
  });
  const asking = askingActions(editor.store, async (references) => answer(references));
  return { editor, asking };
}

test('the user decides about a widget that code names; the answer counts for the widgets asked about', async () => {
  const { editor, asking } = anEditorWithCode((references) => {
    expect(references).toEqual([
      { deletedVarName: 'lamp', ownerLabel: 'other', eventCode: 'LV_EVENT_CLICKED' },
    ]);
    return true;
  });
  const removing = asking.removeSelectedWidgets();
  expect(editor.state.widgets).toHaveLength(2);
  editor.run(selectWidget, 'ok');
  await removing;
  expect(editor.state.widgets.map(({ id }) => id)).toEqual(['ok']);
});

test('a refusal keeps the widget; one that no code names is gone at once', async () => {
  const { editor, asking } = anEditorWithCode(() => false);
  await asking.cutWidget('lamp');
  expect(editor.state.widgets).toHaveLength(2);
  expect(editor.state.clipboard).toMatchObject([{ id: 'lamp' }]);
  void asking.removeWidget('ok');
  expect(editor.state.widgets.map(({ id }) => id)).toEqual(['lamp']);
});
