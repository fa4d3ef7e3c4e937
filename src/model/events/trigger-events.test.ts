/*
 * Runs the choices for a widget through defaultTriggerEvent, with the v8.3.11 event types. A
 * switch prefers the value change over the click.
 */
import { expect, test } from 'vitest';
import { aWidget } from '../../testing/records.ts';
import { profileEventTypes } from '../lvgl/profiles.ts';
import { defaultTriggerEvent, triggerEventChoices } from './trigger-events.ts';

test.each([
  ['lv_btn', 'LV_EVENT_CLICKED'],
  ['lv_switch', 'LV_EVENT_VALUE_CHANGED'],
  // It can't be clicked, so the first event that it has at all stands in.
  ['lv_label', 'LV_EVENT_KEY'],
])('a new trigger on %s waits for %s', (type, code) => {
  const widget = aWidget(type);
  const choices = triggerEventChoices(profileEventTypes('v8.3.11'), widget);
  expect(defaultTriggerEvent(choices, widget)).toBe(code);
});

// The same label type gets LV_EVENT_KEY without the flag; once clicks are among the choices, they
// win over the first entry.
test('a flag brings the events that it makes possible', () => {
  const label = aWidget('lv_label', { flags: ['clickable'] });
  const choices = triggerEventChoices(profileEventTypes('v8.3.11'), label);
  expect(defaultTriggerEvent(choices, label)).toBe('LV_EVENT_CLICKED');
});
