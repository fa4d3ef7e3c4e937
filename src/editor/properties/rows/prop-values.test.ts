/*
 * Checks when a value counts as changed and when its row is visible, using definitions from the
 * real catalogue.
 */
import { expect, test } from 'vitest';
import type { PropDef } from '../../../model/widgets/widget-def.ts';
import type { WidgetProperties } from '../../../model/widgets/widget-node.ts';
import { aWidget } from '../../../testing/records.ts';
import { findPropDef, isPropChanged, isPropVisible } from './prop-values.ts';

/**
 * Throws for an unknown key, so that a renamed property is reported by name.
 */
function prop(type: string, key: string): PropDef {
  const def = findPropDef(type, key);
  if (!def) throw new Error(`no ${key} of ${type}`);
  return def;
}

// An unset value counts as being at its default, and the case of a colour's letters makes no
// difference.
test.each<[string, string, WidgetProperties, boolean]>([
  ['lv_led', 'color', {}, false],
  ['lv_led', 'color', { color: '#ff0000' }, false],
  ['lv_led', 'color', { color: '#FF0001' }, true],
  // Tomorrow its default is another day.
  ['lv_calendar', 'day', { day: 40 }, false],
])('%s %s %o has left its default: %s', (type, key, properties, isChanged) => {
  expect(isPropChanged(aWidget(type, { properties }), prop(type, key))).toBe(isChanged);
});

test('a row is judged by the other values of the widget, and by their defaults', () => {
  const isShown = (properties: WidgetProperties) =>
    isPropVisible(aWidget('lv_keyboard', { properties }), prop('lv_keyboard', 'ime_pinyin_mode'));
  // With nothing set, the default of `ime_pinyin` applies and hides the row.
  expect([isShown({}), isShown({ ime_pinyin: true })]).toEqual([false, true]);
});
