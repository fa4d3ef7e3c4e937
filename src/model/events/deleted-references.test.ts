/*
 * Checks which handlers are reported when their custom code names a widget that is being deleted.
 * Each test builds a project, passes the widgets to delete and compares the complete list, so
 * order and repeats count too. Screens come first, each with its widgets, its own events and its
 * timers, and the project's timers follow.
 */
import { expect, test } from 'vitest';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { createTimer } from '../timers/timer-rules.ts';
import { findDeletedVarNameReferences } from './deleted-references.ts';
import type { EventBinding } from './event-binding.ts';
import { buildKeyboardBindingEvents } from './keyboard-binding.ts';

/**
 * Makes one event with a custom-code action for each string, so that several actions can name the
 * same widget.
 */
const clicked = (...codes: string[]): EventBinding => ({
  id: 'clicked',
  code: 'LV_EVENT_CLICKED',
  actions: codes.map((customCode) => ({ id: customCode, type: 'custom-code', customCode })),
});
const label = aWidget('lv_label', { id: 'label', varName: 'lbl' });

test('code on any screen that names a deleted widget as a whole word is found once', () => {
  const useLabel = clicked('lv_label_set_text(scr->lbl, "on");', 'lv_obj_center(scr->lbl);');
  const button = aWidget('lv_btn', { varName: 'ok', events: [useLabel] });
  const other = aWidget('lv_btn', { events: [clicked('f(scr->lbl2, scr->my_lbl);')] });
  // Deleting the box takes the label inside it along, so 'lbl' counts as deleted. The box's own
  // event names it too but is skipped, because it goes with the box.
  const box = aWidget('lv_obj', { children: [label], events: [clicked('f(scr->lbl);')] });
  const project = aProject({
    screens: [
      aScreen({ id: 'main', widgets: [box, button] }),
      aScreen({ id: 'menu', name: 'menu', widgets: [other], events: [clicked('g(lbl);')] }),
    ],
  });
  // Both actions of 'ok' name 'lbl' but give one entry. 'lbl2' and 'my_lbl' are different words
  // and give none.
  expect(findDeletedVarNameReferences(project, [box])).toEqual([
    { deletedVarName: 'lbl', ownerLabel: 'ok', eventCode: 'LV_EVENT_CLICKED' },
    { deletedVarName: 'lbl', ownerLabel: 'menu', eventCode: 'LV_EVENT_CLICKED' },
  ]);
});

test('code in timers counts as well', () => {
  const timer = (varName: string) => ({
    ...createTimer(varName),
    actions: clicked('lv_label_set_text(home->lbl, "");').actions,
  });
  const project = aProject({
    screens: [aScreen({ name: 'home', widgets: [label], timers: [timer('tick')] })],
    timers: [timer('clock')],
  });
  // A screen's timer is labelled with its screen, a global one with its name alone.
  expect(findDeletedVarNameReferences(project, [label])).toEqual([
    { deletedVarName: 'lbl', ownerLabel: 'home › tick', eventCode: 'lv_timer_cb_t' },
    { deletedVarName: 'lbl', ownerLabel: 'clock', eventCode: 'lv_timer_cb_t' },
  ]);
});

test('the events that bind a keyboard are not hand-written code', () => {
  const keyboard = aWidget('lv_keyboard');
  const textarea = aWidget('lv_textarea');
  // The textarea stays while its keyboard is deleted, so its events are searched and the list is
  // empty because bindings are skipped.
  const events = buildKeyboardBindingEvents([], keyboard, textarea, true);
  const screens = [aScreen({ widgets: [keyboard, { ...textarea, events }] })];
  expect(findDeletedVarNameReferences(aProject({ screens }), [keyboard])).toEqual([]);
});
