/*
 * Checks the edits of an event list together with the views built from it: the events shown for
 * one part of a widget, the event tree, and actions grouped by target. The tests work on small
 * literal lists whose ids tell the order, so a move shows as a changed sequence of ids.
 */
import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import { groupActionsByTarget, moveActionBlock } from './action-lanes.ts';
import type { EventAction } from './event-action.ts';
import type { EventBinding } from './event-binding.ts';
import { moveEvent, rebindEvent, shownEvents } from './event-edits.ts';
import { eventTree, eventTreeIds } from './event-tree.ts';
import { buildKeyboardBindingEvents } from './keyboard-binding.ts';

const event = (id: string, fields: Partial<EventBinding> = {}): EventBinding => ({
  id,
  code: 'LV_EVENT_CLICKED',
  actions: [],
  ...fields,
});
/**
 * The code doubles as the id, so an action whose code is replaced still shows its old text as its
 * id.
 */
const code = (customCode: string): EventAction => ({
  id: customCode,
  type: 'custom-code',
  customCode,
});

test('another event renames its handler and the code that nobody has written yet', () => {
  // The first action holds exactly the placeholder for the old code, which marks it as untouched;
  // the second is the user's own.
  const old = event('e', {
    buttonIndex: 2,
    triggerId: 't',
    actions: [code('/* TODO: ok_clicked */'), code('beep();')],
  });
  // The new binding names no trigger, so `triggerId` becomes undefined, which `toEqual` treats as
  // absent. The button number goes into the handler's name but not into the placeholder.
  expect(rebindEvent(old, { varName: 'ok' }, { code: 'LV_EVENT_VALUE_CHANGED' })).toEqual({
    id: 'e',
    code: 'LV_EVENT_VALUE_CHANGED',
    buttonIndex: 2,
    handlerName: 'ok_btn2_value_changed',
    actions: [
      { ...code('/* TODO: ok_clicked */'), customCode: '/* TODO: ok_value_changed */' },
      code('beep();'),
    ],
  });
});

test('an event moves past those of other options', () => {
  // Option 0 shows its own event and the one without an index; `off` stays hidden between them.
  const events = [event('on', { buttonIndex: 0 }), event('off', { buttonIndex: 1 }), event('any')];
  const shown = shownEvents(aWidget('lv_switch', { events }), 0);
  expect(shown.map(({ id }) => id)).toEqual(['on', 'any']);
  // The neighbour is looked up among the shown events, but the swap happens in the full list:
  // places 2 and 0 change, and `off` keeps place 1.
  expect(moveEvent(events, shown, 'any', -1).map(({ id }) => id)).toEqual(['any', 'off', 'on']);
  // Nothing stands before the first event, so the very same list comes back, hence `toBe`.
  expect(moveEvent(events, shown, 'on', -1)).toBe(events);
});

test('the tree lists the widgets with events, and not those that only show a keyboard', () => {
  const keyboard = aWidget('lv_keyboard');
  const field = aWidget('lv_textarea');
  const inner = aWidget('lv_btn', { events: [event('e'), event('unfinished', { code: '' })] });
  // The outer object has no events and is kept for the button inside it. The text area has only
  // generated keyboard events, which count as none, so it drops out.
  const [node, ...others] = eventTree([
    aWidget('lv_obj', { children: [inner] }),
    { ...field, events: buildKeyboardBindingEvents([], keyboard, field, true) },
  ]);
  expect(others).toEqual([]);
  expect(node?.eventCount).toBe(0);
  expect(node && eventTreeIds(node)).toEqual(['lv_obj', 'lv_btn']);
  expect(node?.children[0]?.eventCount).toBe(1);
});

const targets = { widgets: ['a', 'b'].map((id) => aWidget('lv_btn', { id })), screens: [] };
const on = (targetWidgetId: string, id: string): EventAction => ({
  id,
  type: 'set-style',
  targetWidgetId,
});

test('actions stand under the name of their target', () => {
  const actions = [code('beep();'), on('a', '1'), on('b', '2'), on('a', '3')];
  // The first action of a target carries the size of its whole group, even when the actions are
  // apart: `a` counts 2 across `b`, and its later action has no size.
  const items = groupActionsByTarget(actions, targets);
  expect(items.map(({ label, groupSize }) => [label, groupSize])).toEqual([
    [undefined, undefined],
    ['a', 2],
    ['b', 1],
    ['a', undefined],
  ]);
});

test('a group moves past the whole group beside it', () => {
  // Each move starts again from 012345, where `a` owns 1 and 2, `b` owns 3 and 4, and the outer
  // two have no target.
  const actions = [code('0'), on('a', '1'), on('a', '2'), on('b', '3'), on('b', '4'), code('5')];
  const moved = (label: string, step: -1 | 1) =>
    moveActionBlock(actions, label, step, targets)
      .map(({ id }) => id)
      .join('');
  expect(moved('b', -1)).toBe('034125');
  expect(moved('a', -1)).toBe('120345');
  expect(moved('a', 1)).toBe('034125');
  expect(moved('b', 1)).toBe('012534');
});
