/*
 * Checks how events from the designer reach the hook of a screen: which objects get a case, which
 * LVGL code a callback is registered for, and what happens when triggers clash. Small builders
 * make the events and component instances, and casesOf() runs a whole project through the ID table
 * and the hook cases, giving one short line for each case. The tests name an LVGL version or a set
 * of queries, since one event can arrive under different codes.
 */
import { expect, test } from 'vitest';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import type { ComponentDef } from '../components/component-def.ts';
import type { EventBinding } from '../events/event-binding.ts';
import { lvgl8EventQueries } from '../lvgl/event-queries.ts';
import { profileEventQueries } from '../lvgl/profiles.ts';
import type { ProjectDocument } from '../project/project-document.ts';
import { collectAppNotifyCallbacks } from './app-notify-callbacks.ts';
import { AppNotifyConflictError } from './app-notify-conflict-error.ts';
import { assignUiIds } from './assign-ui-ids.ts';
import { registeredEventCode } from './event-codes.ts';
import { collectHookCases } from './hook-cases.ts';

/**
 * The ID defaults to the code, and fields come last so that a test can replace it, as the keyboard
 * binding below does.
 */
const on = (code: string, fields: Partial<EventBinding> = {}): EventBinding => ({
  id: code,
  code,
  actions: [],
  ...fields,
});

/**
 * Both triggers listen to the same widget and code on purpose: using the two together is what the
 * conflict test needs.
 */
const card: ComponentDef = {
  id: 'card',
  name: 'Card',
  w: 100,
  h: 50,
  widgets: [aWidget('lv_btn', { id: 'ok' })],
  triggers: [
    { id: 't1', name: 'accepted', widgetId: 'ok', code: 'LV_EVENT_CLICKED' },
    { id: 't2', name: 'chosen', widgetId: 'ok', code: 'LV_EVENT_CLICKED' },
  ],
};

const anInstance = (events: readonly EventBinding[]) =>
  aWidget('ui_component', { id: 'mine', componentId: 'card', events });

/**
 * An object without event sources, such as a timer, ends in a colon and a space.
 */
function casesOf(project: ProjectDocument) {
  return collectHookCases(project, 'Main', assignUiIds(project)).map(
    ({ id, member, sources }) =>
      `${id.name} ${member}: ${sources.map((source) => source.eventCode).join(' ')}`,
  );
}

// The widgets silent and input get no case: one has an event with an empty code, the other only a
// keyboard binding. The trigger called gone isn't in the component, so its event adds nothing.
test('the hook of a screen hears the screen, every object with events and the timers', () => {
  const main = aScreen({
    name: 'Main',
    events: [on('LV_EVENT_GESTURE_UP')],
    timers: [{ id: 't', varName: 'blink', periodMs: 1, autoStart: true, actions: [] }],
    widgets: [
      aWidget('lv_btn', { id: 'silent', events: [on('')] }),
      aWidget('lv_textarea', {
        id: 'input',
        events: [on('LV_EVENT_FOCUSED', { id: 'keyboard-binding-kb-focused' })],
      }),
      aWidget('lv_msgbox', {
        id: 'box',
        events: [on('LV_EVENT_VALUE_CHANGED', { buttonIndex: 1 }), on('LV_EVENT_VALUE_CHANGED')],
      }),
      anInstance([
        on('LV_EVENT_PRESSED'),
        on('LV_EVENT_CLICKED', { triggerId: 't1' }),
        on('LV_EVENT_CLICKED', { triggerId: 'gone' }),
      ]),
    ],
  });
  // The version matters for the message box, whose value change arrives as LV_EVENT_CLICKED here.
  // Its two events stay two sources although the code is the same, as one is limited to button 1
  // and the other is not. The screen's own gesture follows the two events that every screen has.
  expect(casesOf(aProject({ screens: [main], components: [card], lvglVersion: 'v9.6.0' }))).toEqual(
    [
      'ID_Main obj: LV_EVENT_SCREEN_LOADED LV_EVENT_DELETE LV_EVENT_GESTURE',
      'ID_Main_box box: LV_EVENT_CLICKED LV_EVENT_CLICKED',
      'ID_Main_mine mine.obj: LV_EVENT_PRESSED',
      'ID_Main_mine_accepted mine.ok: LV_EVENT_CLICKED',
      'ID_Main_blink timers.blink: ',
    ],
  );
});

test('events of one object share a callback, registered once for each code of LVGL', () => {
  // Three events but two codes, since left and right both arrive as LV_EVENT_GESTURE.
  const events = [on('LV_EVENT_GESTURE_LEFT'), on('LV_EVENT_GESTURE_RIGHT'), on('LV_EVENT_KEY')];
  // Both names turn into a_b in C, so the second callback has to get a number.
  const widgets = [
    aWidget('lv_btn', { id: 'a b', events }),
    aWidget('lv_btn', { id: 'a_b', events }),
  ];
  const callbacks = collectAppNotifyCallbacks('Main', widgets, {
    // No widget here is a component instance, so there is nothing to find.
    findComponent: () => undefined,
    queries: lvgl8EventQueries,
  });
  expect(callbacks.map(({ callbackName, eventCodes }) => [callbackName, ...eventCodes])).toEqual([
    ['Main_a_b_app_cb', 'LV_EVENT_GESTURE', 'LV_EVENT_KEY'],
    ['Main_a_b_app_cb_2', 'LV_EVENT_GESTURE', 'LV_EVENT_KEY'],
  ]);
});

test('two triggers of one widget and event are an error, or the second one is left out', () => {
  // With t1 used twice, the error must still name each trigger once, in order of use.
  const widgets = [
    anInstance(['t1', 't2', 't1'].map((triggerId) => on('LV_EVENT_CLICKED', { triggerId }))),
  ];
  const context = { findComponent: () => card, queries: lvgl8EventQueries };
  expect(() => collectAppNotifyCallbacks('Main', widgets, context)).toThrow(
    new AppNotifyConflictError('mine', 'LV_EVENT_CLICKED', ['accepted', 'chosen']),
  );
  // Skipping drops t2 and keeps both events of t1 in a single callback.
  const callbacks = collectAppNotifyCallbacks('Main', widgets, {
    ...context,
    skipTriggerConflicts: true,
  });
  // The empty objects only check that there are two sources, whatever is in them.
  expect(callbacks).toMatchObject([
    { triggerId: 't1', callbackName: 'Main_mine_accepted_app_cb', sources: [{}, {}] },
  ]);
});

// The first two rows differ only in the version: a message box keeps its code on LVGL 8 and
// changes it on 9. The other rows go through dispatchEventCode(), which doesn't look at the
// version.
test.each([
  ['LV_EVENT_VALUE_CHANGED', 'lv_msgbox', 'v8.3.11', 'LV_EVENT_VALUE_CHANGED'],
  ['LV_EVENT_VALUE_CHANGED', 'lv_msgbox', 'v9.6.0', 'LV_EVENT_CLICKED'],
  ['LV_EVENT_GESTURE_DOWN', 'lv_btn', 'v9.6.0', 'LV_EVENT_GESTURE'],
  ['LV_EVENT_UNCHECKED', 'lv_switch', 'v9.6.0', 'LV_EVENT_STATE_CHANGED'],
] as const)('%s of %s on LVGL %s is registered as %s', (code, type, version, registered) => {
  expect(registeredEventCode(code, type, profileEventQueries(version))).toBe(registered);
});
