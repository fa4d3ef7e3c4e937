/*
 * Checks what keeps an event from being used on a type of widget or on a screen, where undefined
 * means that nothing does. The first table passes no flags; the second shows obstacles that go
 * away once the widget has the right flag.
 */
import { expect, test } from 'vitest';
import { eventAvailability } from './event-availability.ts';

test.each([
  ['LV_EVENT_SCREEN_LOADED', 'screen', undefined],
  ['LV_EVENT_GESTURE_LEFT', 'lv_btn', 'screenOnly'],
  ['LV_EVENT_DRAW_MAIN', 'screen', 'internal'],
  ['LV_EVENT_VALUE_CHANGED', 'ui_component', 'widgetType'],
  ['LV_EVENT_VALUE_CHANGED', 'lv_slider', undefined],
  ['LV_EVENT_READY', 'lv_gif', undefined],
  ['LV_EVENT_KEY', 'lv_label', undefined],
  // LVGL 9's names.
  ['LV_EVENT_GESTURE_UP', 'lv_btn', 'screenOnly'],
  ['LV_EVENT_DOUBLE_CLICKED', 'lv_label', 'needClickable'],
])('%s on %s: %s', (code, type, obstacle) => {
  expect(eventAvailability(code, type)).toBe(obstacle);
});

test.each([
  ['LV_EVENT_VALUE_CHANGED', 'lv_btn', 'needCheckable', 'checkable'],
  ['LV_EVENT_CLICKED', 'lv_label', 'needClickable', 'clickable'],
  ['LV_EVENT_SCROLL_END', 'lv_btn', 'needScrollable', 'scrollable'],
])('%s on %s waits for a flag', (code, type, obstacle, flag) => {
  // 'floating' is present both times, so a flag list alone doesn't lift the obstacle; the matching
  // flag does.
  expect(eventAvailability(code, type, ['floating'])).toBe(obstacle);
  expect(eventAvailability(code, type, ['floating', flag])).toBeUndefined();
});
