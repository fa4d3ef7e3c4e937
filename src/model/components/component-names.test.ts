/*
 * Checks the rules for names of components, triggers and actions, and which operations a widget
 * type offers.
 */
import { expect, test } from 'vitest';
import { isCIdentifier } from '../naming/c-identifier.ts';
import type { ComponentDef } from './component-def.ts';
import {
  hasReservedComponentPrefix,
  nextComponentName,
  sanitizeComponentName,
  sanitizeTriggerName,
  uniqueInterfaceName,
} from './component-names.ts';
import { componentActionsForType, componentActionTargetsText } from './component-operations.ts';

test('component names differ by more than their case', () => {
  const components = ['CustomContainer1', 'customcontainer2'].map((name): ComponentDef => ({
    id: name,
    name,
    w: 10,
    h: 10,
    widgets: [],
  }));
  // Numbers 1 and 2 are taken once case is ignored, which leaves 3.
  expect(nextComponentName(components)).toBe('CustomContainer3');
  // `action` collides with `Action` and `action_1` with `ACTION_1`; the result keeps the case of
  // the wanted name.
  expect(uniqueInterfaceName(['Action', 'ACTION_1'], 'action')).toBe('action_2');
});

test('no screen may take the names of component code', () => {
  expect(hasReservedComponentPrefix(' UI_Comp_main')).toBe(true);
  // The prefix ends in an underscore, so `ui_component` merely resembles it.
  expect(hasReservedComponentPrefix('ui_component')).toBe(false);
});

// Each unfit character becomes one underscore. A text that leaves nothing but underscores, or is
// empty, falls back to the default name, and a leading digit gets an underscore before it.
test.each([
  ['my card!', 'my_card_'],
  ['3d', '_3d'],
  ['温度', 'CustomContainer'],
  ['', 'CustomContainer'],
])('the text "%s" names the component %s', (text, name) => {
  expect(sanitizeComponentName(text)).toBe(name);
  expect(isCIdentifier(name)).toBe(true);
});

test('a trigger name begins with a letter, or nothing is left of it', () => {
  // Trimming and replacing give `2_on_click`; then all before the first letter goes.
  expect(sanitizeTriggerName(' 2_on click ')).toBe('on_click');
  expect(sanitizeTriggerName('42')).toBe('');
});

test('a component offers what its widget can do', () => {
  expect(componentActionsForType('lv_label')).toEqual([
    'show',
    'hide',
    'toggle-hidden',
    'clear-text',
  ]);
  expect(componentActionsForType('lv_obj')).toEqual(['show', 'hide', 'toggle-hidden']);
  expect(componentActionTargetsText('open')).toBe('lv_dropdown');
  expect(componentActionTargetsText('hide')).toBe('all widgets');
  // The focus group lists no types, which differs from having no group: that would mean all
  // widgets.
  expect(componentActionTargetsText('focus')).toMatch(/^none \(/);
});
