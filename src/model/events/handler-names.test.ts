/*
 * Checks what happens to events when widgets are copied: handlers take the copy's name, and
 * actions and keyboard bindings follow a map from old ids to new ones. The last test covers the
 * making of such a map for a whole tree.
 */
import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import { assignEventHandlerNames, mapFreshWidgetIds } from './handler-names.ts';
import { boundKeyboardId, buildKeyboardBindingEvents } from './keyboard-binding.ts';

test('the events of a copy carry its name and aim at the copied widgets', () => {
  const hide = { id: 'hide', type: 'widget-action', widgetOperation: 'hide' } as const;
  // The widget already has the copy's name, while its first handler still has the old one.
  const button = aWidget('lv_btnmatrix', {
    varName: 'ui_Main_Button_1',
    events: [
      {
        id: 'clicked',
        code: 'LV_EVENT_CLICKED',
        buttonIndex: 2,
        handlerName: 'ui_Main_Button_clicked',
        actions: [
          { ...hide, targetWidgetId: 'copied' },
          { ...hide, targetWidgetId: 'stays' },
        ],
      },
      { id: 'unfinished', code: '', actions: [] },
      { id: 'changed', code: 'LV_EVENT_VALUE_CHANGED', actions: [] },
    ],
  });
  // The map lacks `stays`, so the action aimed at that widget must keep its target.
  const { events = [] } = assignEventHandlerNames(button, new Map([['copied', 'copy']]));
  // The name is built from the widget's name, the button if there is one, and the code. An event
  // without a code keeps what it had, here nothing.
  expect(events.map((event) => event.handlerName)).toEqual([
    'ui_Main_Button_1_btn2_clicked',
    undefined,
    'ui_Main_Button_1_value_changed',
  ]);
  expect(events[0]?.actions).toEqual([
    { ...hide, targetWidgetId: 'copy' },
    { ...hide, targetWidgetId: 'stays' },
  ]);
});

test('a text area copied with its keyboard is bound to the copied keyboard', () => {
  const keyboard = aWidget('lv_keyboard', { id: 'board' });
  const textarea = aWidget('lv_textarea');
  const events = buildKeyboardBindingEvents([], keyboard, textarea, true);
  const copy = assignEventHandlerNames({ ...textarea, events }, new Map([['board', 'copy']]));
  // The keyboard is read from the event's id, so both the focused and the defocused event must
  // have had their ids rewritten from board to copy.
  expect(copy.events?.map(boundKeyboardId)).toEqual(['copy', 'copy']);
});

test('every widget of a tree gets an id of its own', () => {
  const tree = [aWidget('lv_obj', { id: 'box', children: [aWidget('lv_label', { id: 'leaf' })] })];
  const idMap = mapFreshWidgetIds(tree);
  expect([...idMap.keys()]).toEqual(['box', 'leaf']);
  // Two old ids and two new ones make 4; a reused or repeated id would make the set smaller.
  expect(new Set([...idMap.keys(), ...idMap.values()]).size).toBe(4);
});
