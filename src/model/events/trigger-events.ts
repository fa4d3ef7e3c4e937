import type { EventTypeDef } from '../lvgl/event-types.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import { eventAvailability } from './event-availability.ts';

/** The events of an inner widget that a component can tell the screen about. */
export function triggerEventChoices(
  eventTypes: readonly EventTypeDef[],
  { type, flags }: WidgetNode,
): readonly EventTypeDef[] {
  return offeredEventTypes(eventTypes).filter(({ code }) => !eventAvailability(code, type, flags));
}

/** Events that make sense for actions of the user, whatever sends them. */
export function offeredEventTypes(eventTypes: readonly EventTypeDef[]): readonly EventTypeDef[] {
  return eventTypes.filter(
    ({ code, category }) =>
      ['input', 'special'].includes(category) &&
      !['LV_EVENT_REFRESH', 'LV_EVENT_INSERT'].includes(code),
  );
}

/** The event that is most likely meant. */
export function defaultTriggerEvent(
  choices: readonly EventTypeDef[],
  { type }: WidgetNode,
): string | undefined {
  const likely = ['LV_EVENT_CLICKED', 'LV_EVENT_VALUE_CHANGED'];
  const codes = choices.map(({ code }) => code);
  const wanted = valueTypes.includes(type) ? likely.toReversed() : likely;
  return wanted.find((code) => codes.includes(code)) ?? codes[0];
}

/** On these a click matters for the value that it changes. */
const valueTypes = ['lv_switch', 'lv_checkbox', 'lv_slider', 'lv_dropdown', 'lv_roller'];
