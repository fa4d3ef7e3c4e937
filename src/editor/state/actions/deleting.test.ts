import { expect, test, vi } from 'vitest';
import type { LostNameReference } from '../../../model/events/deleted-references.ts';
import { anEditor } from '../../../testing/an-editor.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { askingActions } from '../asking.ts';
import { withEditedTree } from '../edited-document.ts';
import { removePage, removeWidgets } from './deleting.ts';
import { openComponent } from './document-switching.ts';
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
  expect(editor.widgets).toEqual([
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
function anEditorWithCode(answer: (references: readonly LostNameReference[]) => boolean) {
  const code = { id: 'a', type: 'custom-code', customCode: 'lv_led_on(lamp);' } as const;
  const event = { id: 'e', code: 'LV_EVENT_CLICKED', actions: [code] };
  const screens = [aScreen(), aScreen({ id: 'other', name: 'other', events: [event] })];
  const editor = anEditor({
    kzProject: aProject({ screens }),
    widgets: [aWidget('lv_led', { id: 'lamp' }), aWidget('lv_btn', { id: 'ok' })],
    selectedIds: ['lamp'],
  });
  const confirm = async (references: readonly LostNameReference[]) => answer(references);
  const asking = askingActions(editor.store, confirm, confirm, vi.fn());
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
  expect(editor.widgets).toHaveLength(2);
  editor.run(selectWidget, 'ok');
  await removing;
  expect(editor.widgets.map(({ id }) => id)).toEqual(['ok']);
});

test('in a component as well, the user decides about a widget that code names', async () => {
  const customCode = 'lv_led_on(scr->lamp);';
  const actions = [{ id: 'a', type: 'custom-code', customCode } as const];
  const events = [{ id: 'e', code: 'X', actions }];
  const widgets = [
    aWidget('lv_led', { id: 'lamp', events }),
    aWidget('lv_btn', { id: 'ok', events }),
  ];
  const components = [{ id: 'card', name: 'Card', w: 10, h: 10, widgets }];
  const editor = anEditor({ kzProject: aProject({ components }) }).run(openComponent, 'card');
  const confirm = vi.fn(async () => false);
  await askingActions(editor.store, confirm, vi.fn(), vi.fn()).removeWidget('lamp');
  expect(confirm.mock.calls).toEqual([
    [[{ deletedVarName: 'lamp', ownerLabel: 'ok', eventCode: 'X' }]],
  ]);
  expect(editor.widgets).toBe(widgets);
});

test('a refusal keeps the widget; one that no code names is gone at once', async () => {
  const { editor, asking } = anEditorWithCode(() => false);
  await asking.cutWidget('lamp');
  expect(editor.widgets).toHaveLength(2);
  expect(editor.state.clipboard).toMatchObject([{ id: 'lamp' }]);
  void asking.removeWidget('ok');
  expect(editor.widgets.map(({ id }) => id)).toEqual(['lamp']);
});

test('a page goes with its widgets, and those of later pages move up, in one undo step', () => {
  const onPage = (id: string, parentSlot?: number) => aWidget('lv_btn', { id, parentSlot });
  const tabs = aWidget('lv_tabview', {
    id: 'tabs',
    // Without a name a tab makes no page, and no widget can stand on it.
    tabPages: ['', 'one', 'two', 'three'].map((name) => ({ id: name, name, content: '' })),
    children: [onPage('a'), onPage('b', 1), onPage('c', 2)],
  });
  const editor = anEditor({ widgets: [tabs], activeSlots: { tabs: 2 }, selectedIds: ['b'] });
  editor.run(removePage, 'tabs', 2);
  expect(editor.widget('tabs')).toEqual({
    ...tabs,
    tabPages: tabs.tabPages?.toSpliced(2, 1),
    children: [onPage('a'), onPage('c', 1)],
  });
  expect(editor.state).toMatchObject({ activeSlots: { tabs: 1 }, selectedIds: [] });
  expect(editor.sent).toEqual([
    { to: 'canvas', command: { type: 'DELETE_WIDGET', widgetId: 'b' } },
  ]);
  expect(editor.undo().widgets).toEqual([tabs]);

  editor.run(removePage, 'tabs', 0);
  expect(editor.widget('tabs').children).toEqual(tabs.children);
  expect(editor.widget('tabs').tabPages).toHaveLength(3);
});

test('in place of a deleted last page the one before it is shown', () => {
  const editor = anEditor({ widgets: [aWidget('lv_tileview', { id: 'tiles' })] });
  editor.run((state) => ({ ...state, activeSlots: { tiles: 2 } })).run(removePage, 'tiles', 2);
  expect(editor.state.activeSlots).toEqual({ tiles: 1 });
});

test('a widget inside an instance is no reason to delete the instance', async () => {
  const { editor, asking } = anEditorWithCode(() => true);
  editor.run((state) => ({
    ...state,
    selectedIds: ['ok'],
    selectedInstanceChild: { instanceId: 'ok', childId: 'label' },
  }));
  await asking.removeSelectedWidgets();
  expect(editor.widgets).toHaveLength(2);
});

test('a tile view that lists no pages loses one of those that it has anyway', () => {
  const tiles = aWidget('lv_tileview', { children: [aWidget('lv_btn')] });
  const editor = anEditor({ widgets: [tiles] }).run(removePage, tiles.id, 0);
  expect(editor.widgets).toEqual([{ ...tiles, tilePages: ['tile_2', 'tile_3'], children: [] }]);
});

test('removing a page asks as well when code names a widget on it', async () => {
  const { editor, asking } = anEditorWithCode(() => false);
  const tiles = aWidget('lv_tileview', { id: 'tiles', children: editor.widgets });
  editor.run(withEditedTree, [tiles]);
  await asking.removePage('tiles', 0);
  expect(editor.widgets).toEqual([tiles]);
});
