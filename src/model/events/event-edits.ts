import { newId } from '../../base/ids.ts';
import { mapSame } from '../../base/lists.ts';
import type { ComponentTrigger } from '../components/component-def.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import type { EventAction } from './event-action.ts';
import type { EventBinding } from './event-binding.ts';
import { hasEventSubItems } from './event-sub-items.ts';
import { eventHandlerName } from './handler-names.ts';

export type EventOwner = Pick<WidgetNode, 'varName'> & Partial<Pick<WidgetNode, 'type'>>;

/** An event without a code: nobody has said yet when it happens. */
export function newEvent(buttonIndex?: number): EventBinding {
  const event = { id: newId(), code: '', actions: [] };
  return buttonIndex === undefined ? event : { ...event, buttonIndex };
}

/** The events of a widget as a whole and those of one of its parts. */
export function shownEvents(widget: WidgetNode, subItem?: number): readonly EventBinding[] {
  const { type, events = [] } = widget;
  const canBeLimited = hasEventSubItems(widget) || type === 'lv_btn' || type === 'lv_imgbtn';
  if (!canBeLimited) return events;
  return events.filter(({ buttonIndex }) => buttonIndex === undefined || buttonIndex === subItem);
}

/** Binds an event to another code, or to a trigger of the component that its widget stands for. */
export function rebindEvent(
  event: EventBinding,
  owner: EventOwner,
  { code, id: triggerId }: { readonly code: string } & Partial<Pick<ComponentTrigger, 'id'>>,
): EventBinding {
  const placeholder = event.code && defaultCustomCode(owner, event.code);
  const actions = mapSame(event.actions, (action) =>
    action.type === 'custom-code' && (!action.customCode || action.customCode === placeholder)
      ? { ...action, customCode: defaultCustomCode(owner, code) }
      : action,
  );
  const handlerName = eventHandlerName(owner, { ...event, code });
  return { ...event, code, handlerName, actions, triggerId };
}

/** Changes places with the next one that is shown: others may stand between the two. */
export function moveEvent(
  events: readonly EventBinding[],
  shown: readonly EventBinding[],
  eventId: string,
  step: -1 | 1,
): readonly EventBinding[] {
  const neighbour = shown[shown.findIndex(({ id }) => id === eventId) + step];
  return swapped(
    events,
    events.findIndex(({ id }) => id === eventId),
    events.findIndex(({ id }) => id === neighbour?.id),
  );
}

/** Two items change places. A place that isn't there leaves the list as it is. */
export function swapped<Item>(list: readonly Item[], a: number, b: number): readonly Item[] {
  const [first, second] = [list[a], list[b]];
  if (first === undefined || second === undefined) return list;
  return list.with(a, second).with(b, first);
}

/** What stands in a new action until the user writes something there. */
export function defaultCustomCode(owner: EventOwner, code: string): string {
  return code ? `/* TODO: ${eventHandlerName(owner, { code })} */` : '';
}

export function newCustomCodeAction(owner: EventOwner, code: string): EventAction {
  return { id: newId(), type: 'custom-code', customCode: defaultCustomCode(owner, code) };
}
