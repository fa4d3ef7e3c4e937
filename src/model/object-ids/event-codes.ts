import type { EventBinding } from '../events/event-binding.ts';
import { boundKeyboardId } from '../events/keyboard-binding.ts';
import type { EventQueries } from '../lvgl/event-queries.ts';

/** An event as it was chosen in the designer, and as LVGL sends it. */
export interface EventSource {
  readonly logicalCode: string;
  readonly eventCode: string;
  /** Limits it to one button or item of the widget. */
  readonly buttonIndex?: number;
}

/** Codes that LVGL sends as one LV_EVENT_GESTURE; the direction is asked for when it arrives. */
export const gestureDirections: ReadonlyMap<string, string> = new Map([
  ['LV_EVENT_GESTURE_LEFT', 'LV_DIR_LEFT'],
  ['LV_EVENT_GESTURE_RIGHT', 'LV_DIR_RIGHT'],
  ['LV_EVENT_GESTURE_TOP', 'LV_DIR_TOP'],
  ['LV_EVENT_GESTURE_BOTTOM', 'LV_DIR_BOTTOM'],
  // The names in LVGL 9 projects.
  ['LV_EVENT_GESTURE_UP', 'LV_DIR_TOP'],
  ['LV_EVENT_GESTURE_DOWN', 'LV_DIR_BOTTOM'],
]);

/** The code that LVGL sends for one that the designer offers. */
export function dispatchEventCode(code: string): string {
  if (gestureDirections.has(code)) return 'LV_EVENT_GESTURE';
  // LVGL 9 has one event for any change of state.
  if (code === 'LV_EVENT_CHECKED' || code === 'LV_EVENT_UNCHECKED') return 'LV_EVENT_STATE_CHANGED';
  return code;
}

/** The code that a callback is registered for. */
export function registeredEventCode(
  code: string,
  widgetType: string,
  { messageBoxButtonCode }: EventQueries,
): string {
  return widgetType === 'lv_msgbox' && code === 'LV_EVENT_VALUE_CHANGED'
    ? messageBoxButtonCode
    : dispatchEventCode(code);
}

/** The events that the hook is told of. Those that only bind a keyboard are the designer's own. */
export function dispatchedEvents(events: readonly EventBinding[] = []): EventBinding[] {
  return events.filter((event) => event.code && boundKeyboardId(event) === undefined);
}

/** The events of a screen. It always tells when it is shown and when it goes. */
export function screenEventSources(events?: readonly EventBinding[]): EventSource[] {
  const own = dispatchedEvents(events).map(({ code }) => code);
  return ['LV_EVENT_SCREEN_LOADED', 'LV_EVENT_DELETE', ...own].map((logicalCode) => ({
    eventCode: dispatchEventCode(logicalCode),
    logicalCode,
  }));
}

export function screenEventCodes(events?: readonly EventBinding[]): string[] {
  return distinctEventCodes(screenEventSources(events));
}

export function distinctEventCodes(sources: readonly EventSource[]): string[] {
  return [...new Set(sources.map((source) => source.eventCode))];
}
