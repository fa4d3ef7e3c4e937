/*
 * Checks the pair of events that ties a text area to a keyboard: their exact content, and how
 * binding and unbinding change a list that also holds other events. Generated events are told
 * apart by their ids, so the expected ids are written out in full.
 */
import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import { buildKeyboardBindingEvents } from './keyboard-binding.ts';

/**
 * The id goes into the ids of the generated events, and the variable name into their C code, so
 * both are fixed here.
 */
const keyboard = aWidget('lv_keyboard', { id: 'k1', varName: 'kb' });
const textarea = aWidget('lv_textarea', { varName: 'ta' });
/**
 * Its id doesn't have the form of a generated one, so it must survive each binding and unbinding.
 */
const own = { id: 'own', code: 'LV_EVENT_READY', actions: [] };

test('a bound text area shows its keyboard while it has the focus', () => {
  const target = { targetWidgetId: 'k1', targetWidgetVarName: 'kb' };
  // The order of actions counts, as they run in sequence: the keyboard gets its text area before
  // it is shown.
  expect(buildKeyboardBindingEvents([own], keyboard, textarea, true)).toEqual([
    own,
    {
      id: 'keyboard-binding-k1-focused',
      code: 'LV_EVENT_FOCUSED',
      actions: [
        {
          id: 'keyboard-binding-k1-focused-set-textarea',
          type: 'custom-code',
          customCode: 'lv_keyboard_set_textarea(scr->kb, scr->ta);',
        },
        {
          id: 'keyboard-binding-k1-focused-show',
          type: 'widget-action',
          ...target,
          widgetOperation: 'show',
        },
        {
          id: 'keyboard-binding-k1-focused-foreground',
          type: 'custom-code',
          customCode: 'lv_obj_move_foreground(scr->kb);',
        },
      ],
    },
    {
      id: 'keyboard-binding-k1-defocused',
      code: 'LV_EVENT_DEFOCUSED',
      actions: [
        {
          id: 'keyboard-binding-k1-defocused-hide',
          type: 'widget-action',
          ...target,
          widgetOperation: 'hide',
        },
        {
          id: 'keyboard-binding-k1-defocused-background',
          type: 'custom-code',
          customCode: 'lv_obj_move_background(scr->kb);',
        },
      ],
    },
  ]);
});

test('binding again replaces the two events, and unbinding takes only those of the keyboard', () => {
  const other = aWidget('lv_keyboard', { id: 'k2' });
  const once = buildKeyboardBindingEvents([own], keyboard, textarea, true);
  // The old pair is taken out before the new one is added, so the list stays at three events.
  expect(buildKeyboardBindingEvents(once, keyboard, textarea, true)).toEqual(once);
  const both = buildKeyboardBindingEvents(once, other, textarea, true);
  // With both keyboards bound there are five events; unbinding k2 removes its two and leaves those
  // of k1.
  expect(buildKeyboardBindingEvents(both, other, textarea, false)).toEqual(once);
});
