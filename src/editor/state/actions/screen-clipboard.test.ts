import { expect, test } from 'vitest';
import type { EventAction } from '../../../model/events/event-action.ts';
import { buildKeyboardBindingEvents } from '../../../model/events/keyboard-binding.ts';
import { anEditor } from '../../../testing/an-editor.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';
import { t } from '../../i18n/texts.ts';
import { updateKeyboardBinding } from './keyboard-binding.ts';
import { copyScreen, pasteScreen } from './screen-clipboard.ts';

const missing = aWidget('missing');

const hide = (targetWidgetId: string): EventAction => ({
  id: 'hide',
  type: 'widget-action',
  targetWidgetId,
  widgetOperation: 'hide',
});

function pastedScreen() {
  const screen = aScreen({
    name: 'screen_2',
    events: [{ id: 'loaded', code: 'LV_EVENT_SCREEN_LOADED', actions: [hide('name')] }],
    timers: [{ id: 't', varName: 't', periodMs: 1000, autoStart: true, actions: [hide('name')] }],
  });
  const editor = anEditor({
    kzProject: aProject({ screens: [screen] }),
    widgets: [aWidget('lv_keyboard', { id: 'keys' }), aWidget('lv_textarea', { id: 'name' })],
  });
  editor.run(updateKeyboardBinding, 'keys', 'name', true).run(copyScreen, 'screen');
  const screens = editor.run(pasteScreen).run(pasteScreen).state.kzProject?.screens ?? [];
  return { names: screens.map(({ name }) => name), copy: screens[1] ?? screen };
}

test('each copy of a screen has a name of its own', () => {
  expect(pastedScreen().names).toEqual(['screen_2', 'screen_2_copy', 'screen_2_copy1']);
});

test('a copied text area calls the copied keyboard', () => {
  const [keyboard = missing, textarea = missing] = pastedScreen().copy.widgets;
  expect(keyboard.id).not.toBe('keys');
  expect(keyboard.keyboardTargetIds).toEqual([textarea.id]);
  expect(keyboard.properties.target_textarea).toBe('name');
  expect(textarea.events).toMatchObject(buildKeyboardBindingEvents([], keyboard, textarea, true));
});

test('what a copied screen and its timers do, they do to its own widgets', () => {
  const { events, timers, widgets } = pastedScreen().copy;
  const actions = [hide(widgets[1]?.id ?? '')];
  expect(events?.[0]?.actions).toEqual(actions);
  expect(timers?.[0]?.actions).toEqual(actions);
});

test('a copied button controls the copied timer, or the same one of the project', () => {
  const control = (targetTimerId: string): EventAction => ({
    id: targetTimerId,
    type: 'timer-control',
    targetTimerId,
  });
  const actions = [control('own'), control('global')];
  const button = aWidget('lv_btn', { events: [{ id: 'e', code: 'LV_EVENT_CLICKED', actions }] });
  const timer = { id: 'own', varName: 't', periodMs: 1000, autoStart: true, actions };
  const screenClipboard = aScreen({ widgets: [button], timers: [timer] });
  const editor = anEditor({ kzProject: aProject(), screenClipboard });
  const { widgets, timers } = editor.run(pasteScreen).state.kzProject?.screens.at(-1) ?? {};
  const id = timers?.[0]?.id ?? '';
  expect(id).not.toBe('own');
  const expected = [{ targetTimerId: id }, { targetTimerId: 'global' }];
  expect(timers?.[0]?.actions).toMatchObject(expected);
  expect(widgets?.[0]?.events?.[0]?.actions).toMatchObject(expected);
});

test('a screen from another project leaves the components of that one behind', () => {
  const widgets = [aWidget('ui_component', { componentId: 'gone' }), aWidget('lv_btn')];
  const editor = anEditor({ kzProject: aProject(), screenClipboard: aScreen({ widgets }) });
  const pasted = editor.run(pasteScreen).state.kzProject?.screens.at(-1);
  expect(pasted?.widgets.map(({ type }) => type)).toEqual(['lv_btn']);
  expect(editor.log[0]).toBe(`[WARN] ${t('logs.component.pasteMissing', { count: 1 })}`);
});
