/*
 * Pins the states for whole widgets and for parts. An undefined part gives the key
 * "lv_btn:undefined", which no table has, so the type decides.
 */
import { expect, test } from 'vitest';
import { getStyleStates } from './style-states.ts';

test.each([
  ['lv_btn', undefined, ['default', 'pressed', 'checked', 'focused', 'disabled']],
  ['lv_chart', 'items', ['default', 'pressed', 'focused', 'disabled', 'edited']],
  ['lv_list', 'item_text', ['default']],
  ['lv_menu', undefined, ['default', 'pressed', 'focused', 'disabled']],
  ['lv_menu', 'main', ['default']],
  ['lv_msgbox', 'button', ['default']],
])('the states of %s, part %s', (type, part, states) => {
  expect(getStyleStates(type, part)).toEqual(states);
});
