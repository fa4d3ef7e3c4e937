/*
 * Checks the search for reference cycles and the full list of issues, including their order. The
 * builders keep the records small: an instance's id is derived from the component it refers to, so
 * an expected `of-b` points at an instance of `b`.
 */
import { expect, test } from 'vitest';
import { aScreen, aWidget } from '../../testing/records.ts';
import type { ComponentDef } from './component-def.ts';
import { findComponentCycle, validateComponents } from './component-validation.ts';

const instanceOf = (componentId: string | undefined, fields = {}) =>
  aWidget('ui_component', { id: `of-${componentId}`, varName: 'card', componentId, ...fields });
const component = (
  id: string,
  name: string,
  ...widgets: ComponentDef['widgets']
): ComponentDef => ({
  id,
  name,
  w: 10,
  h: 10,
  widgets,
});

test('a cycle is told from where it closes', () => {
  const a = component('a', 'a', instanceOf('b'));
  const b = component('b', 'b', aWidget('lv_obj', { children: [instanceOf('a')] }));
  // Leads into the cycle without being part of it, and also refers to a component that doesn't
  // exist.
  const entry = component('entry', 'entry', instanceOf('missing'), instanceOf('a'));
  expect(findComponentCycle([a, b])).toEqual(['a', 'b', 'a']);
  // The path is entry, a, b when `a` comes up again; it is cut at the first `a`, so `entry` drops
  // out.
  expect(findComponentCycle([entry, a, b])).toEqual(['a', 'b', 'a']);
  expect(findComponentCycle([entry, component('a', 'a')])).toBeUndefined();
});

test('every fault of the components and their instances is reported', () => {
  // The second component repeats an id and has an invalid name; the third repeats the first name
  // in another case and contains itself.
  const components = [
    component('a', 'Card', aWidget('lv_keyboard')),
    component('a', '1card'),
    component('b', 'CARD', instanceOf('b')),
  ];
  const screen = aScreen({
    widgets: [instanceOf(undefined), instanceOf('b', { componentOverrides: { gone: { x: 1 } } })],
  });
  // Issues of the definitions come first, then the cycle, then those of the instances. Of two
  // components that clash, the later one is reported.
  expect(validateComponents(components, [screen])).toEqual([
    {
      code: 'forbidden-widget',
      message: 'Widget type lv_keyboard is not allowed inside component Card',
      componentId: 'a',
      widgetId: 'lv_keyboard',
    },
    { code: 'duplicate-id', message: 'Duplicate component id a', componentId: 'a' },
    {
      code: 'invalid-name',
      message: 'Component name "1card" is not a valid C identifier',
      componentId: 'a',
    },
    {
      code: 'duplicate-name',
      message: 'Component name "CARD" is duplicated',
      componentId: 'b',
    },
    {
      code: 'forbidden-widget',
      message: 'Widget type ui_component is not allowed inside component CARD',
      componentId: 'b',
      widgetId: 'of-b',
    },
    { code: 'cycle', message: 'Component reference cycle: b -> b' },
    {
      code: 'missing-component',
      message: 'Instance card references missing component ',
      widgetId: 'of-undefined',
    },
    {
      code: 'dangling-override',
      message: 'Instance card overrides unknown child gone',
      componentId: 'b',
      widgetId: 'of-b',
    },
  ]);
});
