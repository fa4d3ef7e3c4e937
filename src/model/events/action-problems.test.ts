/*
 * Checks which problem findActionProblem reports for a single action, and which handlers of a
 * whole design listIdleHandlers and listJumpsTo pick out. The table runs against one shared
 * project with two screens, a component and a global timer; a row varies the action and the place
 * that holds it. A row without a third entry expects undefined, which means that nothing keeps the
 * action from working. The last test builds its own design and compares handlers by their labels.
 */
import { expect, test } from 'vitest';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { componentScreenId } from '../components/component-documents.ts';
import { globalTimerScreenId } from '../timers/timer-def.ts';
import { createTimer } from '../timers/timer-rules.ts';
import { type ActionProblem, findActionProblem, listIdleHandlers } from './action-problems.ts';
import { type ActionFields, type EventAction, patchAction } from './event-action.ts';
import { handlerLabel, type HandlerPlace, listJumpsTo } from './handlers.ts';

/**
 * Patches a custom-code action, so the type in the fields replaces that one and the result has
 * been through the same repair as an action from a file.
 */
const action = (fields: ActionFields & Pick<EventAction, 'type'>): EventAction =>
  patchAction({ id: 'a', type: 'custom-code' }, fields);

/**
 * The table finds the button under the id 'lv_btn', so these two rely on aWidget using the type as
 * id when none is given.
 */
const dropdown = aWidget('lv_dropdown');
const button = aWidget('lv_btn');
const instance = aWidget('ui_component', { id: 'card1', componentId: 'card' });
/**
 * The trigger and the action both belong to the dropdown 'inner'. That lets an instance count as a
 * language list through 'chosen', and makes 'open' a valid component action while 'close' is not.
 */
const card = {
  id: 'card',
  name: 'Card',
  w: 9,
  h: 9,
  widgets: [aWidget('lv_dropdown', { id: 'inner' })],
  triggers: [{ id: 'chosen', name: 'chosen', widgetId: 'inner', code: 'LV_EVENT_VALUE_CHANGED' }],
  actions: [{ id: 'open', name: 'open', widgetId: 'inner', operation: 'show' }],
} as const;
/**
 * The timer 'blink' belongs to the screen 'home' and 'clock' to the project, so 'blink' is
 * expected to be missing from 'menu' while 'clock' is found there.
 */
const project = aProject({
  screens: [
    aScreen({ id: 'home', name: 'home', timers: [{ ...createTimer('blink'), id: 'blink' }] }),
    aScreen({ id: 'menu', name: 'menu', widgets: [dropdown, button, instance] }),
  ],
  components: [card],
  timers: [{ ...createTimer('clock', 'global'), id: 'clock' }],
  i18n: {
    languages: [{ code: 'en', displayName: 'English' }],
    fallbackLanguage: 'en',
    entries: [],
  },
});

const onMenu = { documentId: 'menu', widget: button };
const inCard = { documentId: componentScreenId('card'), widget: card.widgets[0] };
/**
 * Has no widget, and a global timer has no screen either, so an animation without a target has
 * nothing to act on here.
 */
const inGlobalTimer = { documentId: globalTimerScreenId };
/**
 * Its triggerId matters together with the card instance: the event then counts as raised by
 * 'inner', a dropdown.
 */
const event = { id: 'e', code: 'LV_EVENT_VALUE_CHANGED', triggerId: 'chosen', actions: [] };

test.each<[ActionFields & Pick<EventAction, 'type'>, HandlerPlace, ActionProblem?]>([
  [{ type: 'custom-code' }, onMenu],
  [{ type: 'call-function', functionName: ' beep ' }, onMenu],
  [{ type: 'call-function', functionName: 'beep()' }, onMenu, 'noFunction'],
  [{ type: 'screen-jump', targetScreenId: 'home' }, onMenu],
  [{ type: 'screen-jump', targetScreenId: 'gone' }, onMenu, 'noScreen'],
  [{ type: 'timer-control', targetTimerId: 'clock' }, onMenu],
  [{ type: 'timer-control', targetTimerId: 'blink' }, { documentId: 'home' }],
  [{ type: 'timer-control', targetTimerId: 'blink' }, onMenu, 'noTimer'],
  [{ type: 'switch-language', languageMode: 'fixed', languageCode: 'en' }, onMenu],
  [{ type: 'switch-language', languageMode: 'fixed', languageCode: 'de' }, onMenu, 'noLanguage'],
  [{ type: 'switch-language', languageMode: 'follow-target' }, onMenu, 'noLanguageList'],
  [
    { type: 'switch-language', languageMode: 'follow-target' },
    { ...onMenu, widget: dropdown },
  ],
  [{ type: 'switch-language' }, { documentId: 'menu', widget: instance, event }],
  [{ type: 'widget-action', targetWidgetId: 'lv_btn' }, { documentId: 'home' }],
  [{ type: 'widget-action', targetWidgetId: 'gone' }, onMenu, 'noWidget'],
  [{ type: 'widget-action', targetWidgetId: 'inner' }, onMenu, 'noWidget'],
  [{ type: 'widget-action', targetWidgetId: 'inner' }, inCard],
  [{ type: 'play-animation' }, onMenu],
  [{ type: 'play-animation' }, inGlobalTimer, 'noWidget'],
  [{ type: 'set-style', valueChanges: [{ property: 'text', value: 'on' }] }, onMenu],
  [
    { type: 'set-style', valueChanges: [{ property: 'selected', value: 1 }] },
    onMenu,
    'unknownContent',
  ],
  [{ type: 'component-action', targetWidgetId: 'card1', componentActionId: 'open' }, onMenu],
  [
    { type: 'component-action', targetWidgetId: 'card1', componentActionId: 'close' },
    onMenu,
    'noComponentAction',
  ],
])('%o', (fields, place, problem) => {
  expect(findActionProblem(project, action(fields), place)).toBe(problem);
});

test('a design tells which of its events and timers do nothing, and what leads to a screen', () => {
  const toHome = { id: 'a', type: 'screen-jump', targetScreenId: 'home' } as const;
  const toNowhere = { ...toHome, targetScreenId: 'gone' };
  const clicked = (id: string, ...actions: EventAction[]) => ({
    id,
    code: 'LV_EVENT_CLICKED',
    actions,
  });
  // An event without a code is left out of the idle handlers, although its jump leads nowhere.
  const unfinished = { ...clicked('c', toNowhere), code: '' };
  const ok = aWidget('lv_btn', { id: 'ok', events: [clicked('a', toNowhere), unfinished] });
  const home = aWidget('lv_btn', { id: 'home', events: [clicked('b', toHome)] });
  const design = aProject({
    screens: [
      aScreen({ id: 'home', name: 'home', widgets: [ok, home] }),
      aScreen({ id: 'menu', name: 'menu', widgets: [home], events: [clicked('d', toNowhere)] }),
    ],
    timers: [{ ...createTimer('clock', 'global'), actions: [toHome, toNowhere] }],
  });
  // The clock is listed although its first jump works, because one action with a problem is
  // enough.
  expect(listIdleHandlers(design).map(handlerLabel)).toEqual([
    'home › ok › LV_EVENT_CLICKED',
    'menu › LV_EVENT_CLICKED',
    'clock',
  ]);
  // The button 'home' stands on both screens, but its jump from 'home' to 'home' itself is not
  // expected here.
  expect(listJumpsTo(design, 'home').map(handlerLabel)).toEqual([
    'menu › home › LV_EVENT_CLICKED',
    'clock',
  ]);
});
