/*
 * Checks how the triggers and actions of a component stay in step with its inner widgets, with a
 * newer version of the component and with the events of the screens that use them. Small builders
 * make the events: `on` wraps the calls made by `call`, and `instanceWith` puts such events on an
 * instance whose id is the default target of `call`. Several tests also demand the same object
 * back when nothing had to change.
 */
import { expect, test } from 'vitest';
import { aScreen, aWidget } from '../../testing/records.ts';
import type { EventAction } from '../events/event-action.ts';
import type { EventBinding } from '../events/event-binding.ts';
import type { ComponentDef } from './component-def.ts';
import {
  matchInterfaceByName,
  pruneInterfaceBindings,
  renameInterfaceIds,
} from './component-interface.ts';
import { findInterfaceUsages } from './interface-usages.ts';
import { dropStaleInterfaceBindings } from './stale-bindings.ts';

/**
 * The trigger and both actions hang on the one button, so removing it empties both lists.
 */
const card: ComponentDef = {
  id: 'card',
  name: 'Card',
  w: 100,
  h: 50,
  widgets: [aWidget('lv_btn', { id: 'ok' })],
  triggers: [{ id: 'confirmed', name: 'confirmed', widgetId: 'ok', code: 'LV_EVENT_CLICKED' }],
  actions: [
    { id: 'show', name: 'show', widgetId: 'ok', operation: 'show' },
    { id: 'hide', name: 'hide', widgetId: 'ok', operation: 'hide' },
  ],
};
const call = (componentActionId: string, targetWidgetId = 'instance'): EventAction => ({
  id: componentActionId,
  type: 'component-action',
  targetWidgetId,
  componentActionId,
});
/**
 * Without a trigger id this is an ordinary widget or screen event; with one it answers a trigger
 * of the component.
 */
const on = (triggerId: string | undefined, ...actions: EventAction[]): EventBinding => ({
  id: triggerId ?? 'event',
  code: 'LV_EVENT_CLICKED',
  triggerId,
  actions,
});
const instanceWith = (...events: EventBinding[]) =>
  aWidget('ui_component', { id: 'instance', varName: 'card1', componentId: 'card', events });

test('triggers and actions go with their inner widget', () => {
  const smaller = { ...card, widgets: [] };
  // A list that loses its last entry becomes undefined, not an empty array.
  expect(pruneInterfaceBindings(smaller)).toEqual({
    ...smaller,
    triggers: undefined,
    actions: undefined,
  });
  expect(pruneInterfaceBindings(card)).toBe(card);
});

test('a new version of a component takes over the ids that screens refer to, by name', () => {
  // Has two actions named `hide`, while the old version has one, and lacks `show`.
  const imported: ComponentDef = {
    ...card,
    triggers: card.triggers?.map((trigger) => ({ ...trigger, id: 'new-confirmed' })),
    actions: [
      { id: 'new-hide', name: 'hide', widgetId: 'ok', operation: 'hide' },
      { id: 'second-hide', name: 'hide', widgetId: 'ok', operation: 'hide' },
    ],
  };
  const idMap = matchInterfaceByName(imported, card);
  // An old entry is matched once: the first `hide` takes its id, the second finds nothing left and
  // stays out of the map. The old `show` has no counterpart and leaves no trace.
  expect([...idMap]).toEqual([
    ['new-confirmed', 'confirmed'],
    ['new-hide', 'hide'],
  ]);
  const renamed = renameInterfaceIds(imported, idMap);
  expect(renamed.triggers).toEqual(card.triggers);
  expect(renamed.actions?.map((action) => action.id)).toEqual(['hide', 'second-hide']);
});

test('a screen forgets triggers and actions that its component lost, and nothing else', () => {
  // The second call names an unknown action too, but its target is not an instance in the tree, so
  // it can't be judged stale and stays.
  const kept = [call('show'), call('gone', 'missing instance')];
  const button = aWidget('lv_btn', { events: [on(undefined, ...kept, call('gone'))] });
  const instance = instanceWith(on('confirmed', call('gone')), on('gone', call('gone')));
  const screenEvents = [on(undefined, call('gone'))];
  // The three dropped actions are those of the button, the `confirmed` event and the screen. The
  // call inside the dropped `gone` event goes with it and is not counted. An event that loses its
  // last action remains, with an empty list.
  expect(dropStaleInterfaceBindings([button, instance], screenEvents, [card])).toEqual({
    widgets: [{ ...button, events: [on(undefined, ...kept)] }, instanceWith(on('confirmed'))],
    screenEvents: [on(undefined)],
    result: { droppedTriggerEvents: 1, droppedActions: 3 },
  });
});

test('a screen without stale references stays the same object', () => {
  const tree = [instanceWith(on('confirmed', call('show')), on(undefined))];
  const screenEvents = [on(undefined, call('hide'))];
  const kept = dropStaleInterfaceBindings(tree, screenEvents, [card]);
  expect(kept.widgets).toBe(tree);
  expect(kept.screenEvents).toBe(screenEvents);
  // With the component itself unknown, nothing counts as stale.
  expect(dropStaleInterfaceBindings(tree, undefined, []).widgets).toBe(tree);
});

test('before a trigger or an action is removed, its uses are listed', () => {
  const button = aWidget('lv_btn', { events: [on(undefined, call('show'), call('show'))] });
  const screens = [
    aScreen({
      id: 'main',
      name: 'Main',
      widgets: [button, instanceWith(on('confirmed'), on(undefined, call('hide')))],
      events: [on(undefined, call('show'))],
    }),
    aScreen({ id: 'other', widgets: [button] }),
  ];
  const usage = { screenId: 'main', screenName: 'Main', eventCode: 'LV_EVENT_CLICKED' };
  expect(findInterfaceUsages(screens, 'card', 'trigger', 'confirmed')).toEqual([
    { ...usage, ownerVarName: 'card1', actionCount: 0 },
  ]);
  // Two calls in one event make one usage with a count of 2. A usage in the screen's own events
  // has no owner name.
  expect(findInterfaceUsages(screens, 'card', 'action', 'show')).toEqual([
    { ...usage, ownerVarName: 'lv_btn', actionCount: 2 },
    { ...usage, actionCount: 1 },
  ]);
});
