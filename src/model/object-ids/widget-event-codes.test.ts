/*
 * Checks which event codes the hook is said to receive for a plain widget, a screen and a
 * component instance. The fixtures put one screen and one component with two triggers into a
 * project, and each test varies what is bound on that screen.
 */
import { expect, test } from 'vitest';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import type { ComponentDef } from '../components/component-def.ts';
import type { EventBinding } from '../events/event-binding.ts';
import type { Screen } from '../project/screen.ts';
import { widgetEventCodes } from './widget-event-codes.ts';

const on = (name: string, triggerId?: string): EventBinding => ({
  id: name,
  code: `LV_EVENT_${name}`,
  actions: [],
  triggerId,
});

/**
 * Both triggers listen to the same code on the same inner widget, so nothing distinguishes them
 * once an instance binds both.
 */
const trigger = (id: string) => ({ id, name: id, widgetId: 'inner', code: 'LV_EVENT_CLICKED' });
const card: ComponentDef = {
  id: 'card',
  name: 'Card',
  w: 100,
  h: 50,
  widgets: [aWidget('lv_btn', { id: 'inner' })],
  triggers: [trigger('first'), trigger('second')],
};

const withScreen = (screen: Partial<Screen>) =>
  aProject({ lvglVersion: 'v9.6.0', screens: [aScreen(screen)], components: [card] });

const anInstance = (...triggers: string[]) =>
  aWidget('ui_component', {
    id: 'mine',
    componentId: 'card',
    events: triggers.map((id) => on('CLICKED', id)),
  });

test('a widget is delivered each code once, with the directions and names behind it', () => {
  // Five bindings end as three codes. The two gesture directions share LV_EVENT_GESTURE, and the
  // second GESTURE_LEFT adds nothing.
  const names = ['CLICKED', 'CHECKED', 'GESTURE_LEFT', 'GESTURE_UP', 'GESTURE_LEFT'];
  const button = aWidget('lv_btn', { id: 'ok', events: names.map((name) => on(name)) });
  // configuredAs holds a code only if LVGL sends it under another name, as with CHECKED. Gestures
  // are left out there, since gestureDirs already tells them apart.
  const codes = [
    { eventCode: 'LV_EVENT_CLICKED', gestureDirs: [], configuredAs: [] },
    { eventCode: 'LV_EVENT_STATE_CHANGED', gestureDirs: [], configuredAs: ['LV_EVENT_CHECKED'] },
    {
      eventCode: 'LV_EVENT_GESTURE',
      gestureDirs: ['LV_DIR_LEFT', 'LV_DIR_TOP'],
      configuredAs: [],
    },
  ];
  expect(widgetEventCodes(withScreen({ widgets: [button] }), { widgetId: 'ok' })).toEqual({
    targets: [{ kind: 'widget', idName: 'ID_screen_ok', idHex: '0x1000', codes }],
  });
});

test('a screen always tells when it is shown and when it goes', () => {
  const answer = widgetEventCodes(withScreen({ events: [on('GESTURE_LEFT')] }), {
    screenId: 'screen',
  });
  // An error or a missing answer gives an empty list, so target is undefined and the next
  // expectation fails.
  const [target] = answer && 'targets' in answer ? answer.targets : [];
  expect(target?.idName).toBe('ID_screen');
  // Only a gesture is bound, yet the loaded and delete events come first.
  expect(target?.codes.map(({ eventCode }) => eventCode)).toEqual([
    'LV_EVENT_SCREEN_LOADED',
    'LV_EVENT_DELETE',
    'LV_EVENT_GESTURE',
  ]);
});

test('each trigger of a component instance has an ID of its own, unless two look the same', () => {
  const one = widgetEventCodes(withScreen({ widgets: [anInstance('second')] }), {
    widgetId: 'mine',
  });
  expect(one).toMatchObject({
    targets: [{ kind: 'component-trigger', idName: 'ID_screen_mine_second' }],
  });
  // The conflict is returned as an error text instead of being thrown, so a caller has to check
  // for it.
  const both = withScreen({ widgets: [anInstance('first', 'second')] });
  expect(widgetEventCodes(both, { widgetId: 'mine' })).toEqual({
    error: expect.stringContaining('cannot tell them apart'),
  });
  // inner exists only in the component's definition and has no ID. The lookup ends before the
  // callbacks are collected, hence undefined and not the error above.
  expect(widgetEventCodes(both, { widgetId: 'inner' })).toBeUndefined();
});
