/*
 * Checks the order in which StyleView looks for a value: the widget's own, then what it inherits.
 */
import { expect, test } from 'vitest';
import type { StyleValue } from '../../../model/styles/style-change.ts';
import { StyleView } from './style-view.ts';

const change = (property: string, value: StyleValue, part = 'main', state = 'default') => ({
  property,
  part,
  state,
  value,
});

// Pressed has no value of its own or from the theme, so the default state's #123456 shows. Checked
// takes the theme's red before that. The knob's white must not reach main, and inherited passes
// over the widget's own default value.
test('a state shows what the widget has by default, unless the theme gives the state its own', () => {
  const styleChanges = [change('bg_color', '#123456'), change('bg_color', '#FFFFFF', 'knob')];
  const button = { widgetType: 'lv_btn', versionId: 'v8.3.11', styleChanges, resolution: 480 };
  const inState = (state: string) => new StyleView(button, { part: 'main', state });
  expect(inState('pressed').own('bg_color')).toBeUndefined();
  expect(inState('pressed').value('bg_color')).toBe('#123456');
  expect(inState('checked').value('bg_color')).toBe('#f44336');
  expect(inState('default').inherited('bg_color')).toBe('#2196f3');
});

// Own 3 goes before the component's 8, which is what a reset would bring back.
test('an instance inherits from its component', () => {
  const inner = {
    widgetType: 'lv_btn',
    styleChanges: [change('radius', 3)],
    baseStyleChanges: [change('radius', 8)],
    versionId: 'v8.3.11',
    resolution: 480,
  };
  const view = new StyleView(inner, { part: 'main', state: 'default' });
  expect([view.value('radius'), view.inherited('radius')]).toEqual([3, 8]);
});
