import { expect, test, vi } from 'vitest';
import type { ComponentDef } from '../../../model/components/component-def.ts';
import type { EventAction } from '../../../model/events/event-action.ts';
import { buildKeyboardBindingEvents } from '../../../model/events/keyboard-binding.ts';
import type { WidgetNode, WidgetTree } from '../../../model/widgets/widget-node.ts';
import { anEditor } from '../../../testing/an-editor.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { t } from '../../i18n/texts.ts';
import { askingActions } from '../asking.ts';
import { copyWidget, pasteWidget } from './clipboard.ts';
import { convertSelectionToComponent } from './component-conversion.ts';
import { importComponents } from './component-import.ts';
import { addComponentInstance, detachComponentInstance } from './component-instances.ts';
import {
  addComponent,
  deleteComponent,
  duplicateComponent,
  renameComponent,
  updateComponent,
} from './components.ts';
import { removeWidget } from './deleting.ts';
import { closeComponent, goToComponentInstance, openComponent } from './document-switching.ts';
import { moveWidget } from './moving.ts';
import { selectWidget } from './selection.ts';

const aComponent = (name: string, fields: Partial<ComponentDef> = {}): ComponentDef => ({
  id: name,
  name,
  w: 300,
  h: 200,
  widgets: [aWidget('lv_btn', { id: 'inner' })],
  ...fields,
});

const anInstance = (componentId: string, fields: Partial<WidgetNode> = {}) =>
  aWidget('ui_component', { id: 'instance', componentId, w: 300, h: 200, ...fields });

const aButtonThatHides = (targetWidgetId: string) =>
  aWidget('lv_btn', {
    id: 'button',
    events: [
      {
        id: 'e',
        code: 'LV_EVENT_CLICKED',
        actions: [{ id: 'a', type: 'widget-action', targetWidgetId, widgetOperation: 'hide' }],
      },
    ],
  });

const editorOf = (components: readonly ComponentDef[], widgets: WidgetTree = []) =>
  anEditor({ kzProject: aProject({ components, screens: [aScreen({ widgets })] }), widgets });

const componentsOf = (editor: ReturnType<typeof editorOf>) =>
  editor.state.kzProject?.components ?? [];

test.each([
  { name: 'Panel', log: 'renamed', answer: true },
  { name: 'card', log: 'renamed', answer: true },
  { name: ' Card ', log: undefined, answer: true },
  { name: 'DIAL', log: 'duplicateName', answer: false },
  { name: '2nd', log: 'invalidName', answer: false },
] as const)('Card beside Dial can be named "$name": $answer', ({ name, log, answer }) => {
  const editor = editorOf([aComponent('Card'), aComponent('Dial')]);
  expect(editor.store.run(renameComponent, 'Card', name)).toBe(answer);
  expect(componentsOf(editor)[0]?.name).toBe(answer ? name.trim() : 'Card');
  const text = log && t(`logs.component.${log}`, { name, from: 'Card', to: name });
  expect(editor.log.map((line) => line.replace(/^\[\w+\] /, ''))).toEqual(text ? [text] : []);
});

test('copies of a component are numbered without regard to case', () => {
  const editor = editorOf([aComponent('Card'), aComponent('card_copy'), aComponent('Card_Copy1')]);
  editor.run(duplicateComponent, 'Card');
  expect(componentsOf(editor).at(-1)?.name).toBe('Card_copy2');
});

test('instances have the size of their component, also undone and pasted ones', () => {
  const editor = editorOf([aComponent('Card')], [anInstance('Card')])
    .run(moveWidget, 'instance', 5, 5)
    .run(copyWidget, 'instance')
    .run(updateComponent, 'Card', { w: 5000, h: 5000 });
  // The display is 480 x 320.
  const size = { w: 480, h: 320 };
  expect(componentsOf(editor)[0]).toMatchObject(size);
  expect(editor.widget('instance')).toMatchObject(size);
  expect(editor.run(pasteWidget).widgets.at(-1)).toMatchObject(size);
  const { w, h } = aComponent('Card');
  expect(editor.undo().undo().widget('instance')).toMatchObject({ w, h, x: 5 });
  expect(editor.redo().widget('instance')).toMatchObject(size);
});

test('a deleted component takes its instances along, with what aims at them', () => {
  const widgets = [anInstance('Card'), aButtonThatHides('instance')];
  const editor = editorOf([aComponent('Card')], widgets).run(deleteComponent, 'Card', 'remove');
  expect(editor.widgets.map(({ id }) => id)).toEqual(['button']);
  expect(editor.widget('button').events?.flatMap((event) => event.actions)).toEqual([]);
});

test('detached instances can still be aimed at', () => {
  const widgets = [anInstance('Card'), aButtonThatHides('instance')];
  const editor = editorOf([aComponent('Card')], widgets).run(deleteComponent, 'Card', 'detach');
  expect(componentsOf(editor)).toEqual([]);
  expect(editor.widget('instance').type).toBe('lv_obj');
  expect(editor.widget('button')).toEqual(widgets[1]);
});

test('a component is edited like a screen, and its instances show the result', () => {
  const editor = editorOf([aComponent('Card')], [anInstance('Card')])
    .run(openComponent, 'Card')
    .run(moveWidget, 'inner', 7, 7);
  expect(editor.state.activeScreenId).toBe('component:Card');
  expect(editor.state.leftPanelTab).toBe('palette');
  expect(componentsOf(editor)[0]?.widgets).toBe(editor.widgets);
  editor.run(closeComponent);
  expect(editor.state.activeScreenId).toBe('screen');
  expect(componentsOf(editor)[0]?.widgets[0]?.x).toBe(7);
  const detached = editor.run(detachComponentInstance, 'instance').widget('instance');
  expect(detached.children[0]).toMatchObject({ x: 7, varName: 'instance_inner' });
});

test('a trigger goes with its widget and comes back with it', () => {
  const triggers = [{ id: 't', name: 'pressed', widgetId: 'inner', code: 'LV_EVENT_CLICKED' }];
  const editor = editorOf([aComponent('Card')])
    .run(openComponent, 'Card')
    .run(updateComponent, 'Card', { triggers })
    .run(removeWidget, 'inner');
  expect(componentsOf(editor)[0]?.triggers).toBeUndefined();
  expect(componentsOf(editor.undo())[0]).toMatchObject({ triggers, widgets: [{ id: 'inner' }] });
  expect(componentsOf(editor.redo())[0]).toMatchObject({ widgets: [] });
  expect(componentsOf(editor.undo().undo())[0]?.triggers).toBeUndefined();
});

test('a component that is only opened stays as it is', () => {
  const triggers = [{ id: 't', name: 'pressed', widgetId: 'gone', code: 'LV_EVENT_CLICKED' }];
  const editor = editorOf([aComponent('Card', { triggers })]).run(openComponent, 'Card');
  expect(editor.state.isProjectDirty).toBe(false);
  expect(componentsOf(editor)[0]?.triggers).toBe(triggers);
  expect(componentsOf(editor.run(moveWidget, 'inner', 7, 7))[0]?.triggers).toBeUndefined();
});

test('clearing a list of triggers that is empty leaves nothing to undo', () => {
  const editor = editorOf([aComponent('Card')]).run(openComponent, 'Card');
  const { state } = editor;
  expect(editor.run(updateComponent, 'Card', { triggers: [] }).state).toBe(state);
});

test('screens lose the bindings to triggers that a closed component has no more', () => {
  const events = [{ id: 'e', code: 'LV_EVENT_CLICKED', triggerId: 't', actions: [] }];
  const triggers = [{ id: 't', name: 'pressed', widgetId: 'inner', code: 'LV_EVENT_CLICKED' }];
  const editor = editorOf([aComponent('Card', { triggers })], [anInstance('Card', { events })])
    .run(openComponent, 'Card')
    .run(updateComponent, 'Card', { triggers: [] })
    .run(goToComponentInstance, 'screen', 'instance');
  expect(editor.state.selectedIds).toEqual(['instance']);
  expect(editor.widget('instance').events).toEqual([]);
  const dropped = t('logs.component.interfaceBindingsDropped', { events: 1, actions: 0 });
  expect(editor.log.at(-1)).toBe(`[WARN] ${dropped}`);
});

test('selected widgets become a component in drawing order, with an instance in their place', () => {
  const box = aWidget('lv_obj', {
    id: 'box',
    children: [
      aWidget('lv_obj', { id: 'ground', x: 10, y: 20 }),
      aWidget('lv_label', { id: 'text', x: 15, y: 25 }),
    ],
  });
  const editor = anEditor({
    widgets: [box, aButtonThatHides('text')],
    selectedIds: ['text', 'ground'],
    selectedId: 'ground',
  });
  const id = editor.store.run(convertSelectionToComponent);
  const [component] = componentsOf(editor);
  expect(component).toMatchObject({ id, name: 'CustomContainer1', frameX: 10, frameY: 20 });
  expect(component?.widgets.map(({ type }) => type)).toEqual(['lv_obj', 'lv_label']);
  const [instance, ...others] = editor.widget('box').children;
  expect(others).toEqual([]);
  expect(instance).toMatchObject({ componentId: id, x: 10, y: 20, w: 105, h: 45 });
  expect(editor.state.selectedIds).toEqual([instance?.id]);
  expect(editor.widget('button').events?.[0]?.actions).toEqual([]);
});

test('before a component cuts off actions from widgets, the user sees them and decides', async () => {
  const hides = (id: string, targetWidgetId: string) =>
    aWidget('lv_btn', {
      ...{ id, varName: id },
      events: [{ id, code: 'X', actions: [{ id, type: 'widget-action', targetWidgetId }] }],
    });
  const widgets = [hides('ok', 'ok'), hides('title', 'ok')];
  const editor = anEditor({ widgets, selectedIds: ['ok'] });
  const confirm = vi.fn(async () => false);
  await askingActions(editor.store, vi.fn(), confirm, vi.fn()).convertSelectionToComponent();
  expect(confirm.mock.calls).toEqual([
    [[{ deletedVarName: 'ok', ownerLabel: 'title', eventCode: 'X' }]],
  ]);
  expect(editor.widgets).toBe(widgets);
});

test('a text area that would lose its keyboard in a component asks before', async () => {
  const keys = aWidget('lv_keyboard', { id: 'keys', varName: 'keys' });
  const field = aWidget('lv_textarea', { id: 'field', varName: 'field' });
  const bound = { ...field, events: buildKeyboardBindingEvents([], keys, field, true) };
  const editor = anEditor({ widgets: [keys, bound], selectedIds: ['field'] });
  const confirm = vi.fn(async () => false);
  await askingActions(editor.store, vi.fn(), confirm, vi.fn()).convertSelectionToComponent();
  const lost = { deletedVarName: 'keys', ownerLabel: 'field' };
  expect(confirm).toHaveBeenCalledWith([
    { ...lost, eventCode: 'LV_EVENT_FOCUSED' },
    { ...lost, eventCode: 'LV_EVENT_DEFOCUSED' },
  ]);
});

test('a component reaches the widgets of screens, but not their timers', async () => {
  const actions: readonly EventAction[] = [
    { id: 'hide', type: 'widget-action', targetWidgetId: 'title' },
    { id: 'stop', type: 'timer-control', targetTimerId: 'blink' },
    { id: 'start', type: 'timer-control', targetTimerId: 'clock' },
  ];
  const ok = aWidget('lv_btn', { id: 'ok', events: [{ id: 'e', code: 'X', actions }] });
  const widgets = [ok, aWidget('lv_label', { id: 'title' })];
  const aTimer = (id: string) => ({
    ...{ id, varName: id, periodMs: 1000, autoStart: true, actions: [] },
  });
  const kzProject = aProject({
    screens: [aScreen({ widgets, timers: [aTimer('blink')] })],
    timers: [aTimer('clock')],
  });
  const editor = anEditor({ kzProject, selectedIds: ['ok'] });
  const confirm = vi.fn(async () => false);
  await askingActions(editor.store, vi.fn(), confirm, vi.fn()).convertSelectionToComponent();
  expect(confirm.mock.calls).toEqual([
    [[{ deletedVarName: 'blink', ownerLabel: 'ok', eventCode: 'X' }]],
  ]);
});

test('before a component cuts off C code from widgets, the user sees the code and decides', async () => {
  const runs = (id: string, customCode: string) =>
    aWidget('lv_btn', {
      ...{ id, varName: id },
      events: [{ id, code: 'X', actions: [{ id, type: 'custom-code', customCode }] }],
    });
  const widgets = [runs('ok', 'f(scr->ok, scr->title);'), runs('title', 'f(scr->title, scr->ok);')];
  const editor = anEditor({ widgets, selectedIds: ['ok'] });
  const confirm = vi.fn(async () => false);
  const asking = askingActions(editor.store, vi.fn(), confirm, vi.fn());
  await asking.convertSelectionToComponent();
  expect(confirm).toHaveBeenCalledWith([
    { deletedVarName: 'ok', ownerLabel: 'title', eventCode: 'X' },
    { deletedVarName: 'title', ownerLabel: 'ok', eventCode: 'X' },
  ]);
  expect(editor.widgets).toBe(widgets);

  confirm.mockResolvedValue(true);
  const converting = asking.convertSelectionToComponent();
  editor.run(selectWidget, 'title');
  await converting;
  expect(editor.widgets.map(({ id }) => id)).toEqual(['title', expect.any(String)]);
  const params = { name: 'CustomContainer1', names: 'ok, title' };
  expect(editor.log.at(-1)).toBe(`[WARN] ${t('logs.component.convertedCode', params)}`);
});

test.each([
  { selectedIds: [], text: t('logs.component.convertEmpty') },
  { selectedIds: ['label', 'inside'], text: t('logs.component.convertSameParent') },
  {
    selectedIds: ['keys'],
    text: t('logs.component.convertForbidden', { types: 'lv_keyboard' }),
  },
])('the selection $selectedIds becomes no component', ({ selectedIds, text }) => {
  const inside = aWidget('lv_btn', { id: 'inside' });
  const widgets = [
    aWidget('lv_label', { id: 'label' }),
    aWidget('lv_obj', { children: [inside] }),
    aWidget('lv_keyboard', { id: 'keys' }),
  ];
  const editor = anEditor({ widgets, selectedIds });
  expect(editor.store.run(convertSelectionToComponent)).toBeUndefined();
  expect(editor.widgets).toBe(widgets);
  expect(editor.log).toEqual([`[WARN] ${text}`]);
});

test('instances are placed on screens only', () => {
  const editor = editorOf([aComponent('Card')]).run(addComponentInstance, 'Card', 3, 4);
  expect(editor.widgets).toMatchObject([{ varName: 'ui_screen_Card_1', x: 3, y: 4, w: 300 }]);
  editor.run(openComponent, 'Card').run(addComponentInstance, 'Card', 3, 4);
  expect(editor.widgets.map(({ id }) => id)).toEqual(['inner']);
});

test('an import replaces the component on the canvas and adds what the project lacks', () => {
  const editor = editorOf([aComponent('Card')], [anInstance('Card')]).run(openComponent, 'Card');
  const image = aWidget('lv_img', { properties: { src: 'logo.png' } });
  editor.run(importComponents, {
    components: [
      { component: aComponent('Card', { w: 50, widgets: [image] }), replacesComponentId: 'Card' },
      { component: aComponent('Dial') },
    ],
    fonts: ['a.ttf'],
    typographies: [],
    i18nWrites: [],
  });
  expect(editor.state.activeScreenId).toBe('screen');
  expect(editor.widget('instance').w).toBe(50);
  expect(componentsOf(editor).map(({ name }) => name)).toEqual(['Card', 'Dial']);
  expect(editor.state.kzProject?.assets).toMatchObject({ images: ['logo.png'], fonts: ['a.ttf'] });
});

test('imported texts are written over only where the user wants it', () => {
  const i18n = {
    languages: [],
    entries: ['kept', 'changed'].map((key) => ({ key, values: { en: 'old', de: 'alt' } })),
  };
  const editor = anEditor({ kzProject: aProject({ i18n }) }).run(importComponents, {
    components: [{ component: aComponent('Card') }],
    fonts: [],
    typographies: [],
    i18nWrites: [
      { key: 'kept', mode: 'add', values: { en: 'new' } },
      { key: 'changed', mode: 'overwrite', values: { en: 'new' } },
      { key: 'added', mode: 'add', values: { en: 'new' } },
    ],
  });
  expect(editor.state.kzProject?.i18n?.entries).toEqual([
    { key: 'kept', values: { en: 'old', de: 'alt' } },
    { key: 'changed', values: { en: 'new', de: 'alt' } },
    { key: 'added', values: { en: 'new' } },
  ]);
});

test('a new component can be opened at once', () => {
  const editor = anEditor().run(addComponent, { openForEdit: true });
  expect(editor.state.activeComponentId).toBe(componentsOf(editor)[0]?.id);
});
