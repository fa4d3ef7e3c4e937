import { expect, test } from 'vitest';
import { convertActionType } from '../../../model/events/action-conversion.ts';
import type { EventAction } from '../../../model/events/event-action.ts';
import type { EventBinding } from '../../../model/events/event-binding.ts';
import { screenAsWidget } from '../../../model/events/event-owner.ts';
import { buildKeyboardBindingEvents } from '../../../model/events/keyboard-binding.ts';
import { anEditor } from '../../../testing/an-editor.ts';
import { aScreen, aWidget } from '../../../testing/records.ts';
import { removeWidget } from './deleting.ts';
import { clearWidgetEvents } from './editing.ts';
import { editEvents } from './events.ts';

const click = (...actions: EventAction[]): EventBinding => ({
  id: 'e',
  code: 'LV_EVENT_CLICKED',
  actions,
});

test('what is typed into one action is undone at once', () => {
  const editor = anEditor({ widgets: [aWidget('lv_btn', { events: [click()] })] });
  for (const customCode of ['b', 'be', 'beep();']) {
    const typed = click({ id: 'a', type: 'custom-code', customCode });
    editor.run(editEvents, 'lv_btn', () => [typed], { mergeKey: 'action:a' });
  }
  expect(editor.state.past).toHaveLength(1);
  expect(editor.undo().widget('lv_btn').events).toEqual([click()]);
});

test('a screen has events as a widget does', () => {
  const editor = anEditor().run(editEvents, screenAsWidget(aScreen()).id, () => [click()]);
  expect(editor.state.kzProject?.screens[0]?.events).toEqual([click()]);
  expect(editor.undo().state.kzProject?.screens).toEqual([aScreen()]);
});

test('a call that once was an action on a widget outlives it', () => {
  const widgets = [aWidget('lv_btn', { id: 'a' })];
  const onA: EventAction = { id: 'a', type: 'set-style', targetWidgetId: 'a' };
  const call = convertActionType(onA, 'call-function', {
    owner: { varName: 'ok' },
    eventCode: 'LV_EVENT_CLICKED',
    widgets,
    screens: [],
    activeScreenId: 'screen',
  });
  const ok = aWidget('lv_btn', { id: 'ok', events: [click(onA, call)] });
  const editor = anEditor({ widgets: [...widgets, ok] }).run(removeWidget, 'a');
  expect(editor.widget('ok').events).toEqual([click(call)]);
});

test('without events of its own, a text box still shows its keyboard', () => {
  const keyboard = aWidget('lv_keyboard');
  const field = aWidget('lv_textarea');
  const binding = buildKeyboardBindingEvents([], keyboard, field, true);
  const bound = { ...field, events: [click(), ...binding] };
  const editor = anEditor({ widgets: [bound, keyboard] }).run(clearWidgetEvents, 'lv_textarea');
  expect(editor.widget('lv_textarea').events).toEqual(binding);
});
