import { newId } from '../../base/ids.ts';
import { isRecord } from '../../base/is-record.ts';
import { listById, number, record, required, text, type ValueOf } from '../project/record-kinds.ts';
import { eventAction } from './event-action.ts';

/** One event of a widget or a screen, with what it does. */
export type EventBinding = ValueOf<typeof eventBindingRecord>;

const eventBindingRecord = record({
  id: required(text, newId),
  /** An LVGL event code such as LV_EVENT_CLICKED; empty while it is being edited. */
  code: required(text, ''),
  /** Limits the event to one button of a button matrix, message box or list. */
  buttonIndex: number,
  /** On a component instance: the trigger it listens to. */
  triggerId: text,
  handlerName: text,
  /** Run in this order. */
  actions: required(listById(eventAction), []),
});

export const eventBinding: typeof eventBindingRecord = (value, log) =>
  eventBindingRecord(withActionList(value), log);

/** In older files an event has a single action. */
function withActionList(event: unknown): unknown {
  if (!isRecord(event) || !isRecord(event.action) || Array.isArray(event.actions)) return event;
  const { action, ...rest } = event;
  return { ...rest, actions: [action] };
}
