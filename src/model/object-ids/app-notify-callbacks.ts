import { groupBy } from '../../base/lists.ts';
import { toCIdentifier } from '../naming/c-identifier.ts';
import { freeName } from '../naming/free-name.ts';
import type { WidgetNode, WidgetTree } from '../widgets/widget-node.ts';
import { walkWidgets } from '../widgets/widget-tree.ts';
import { AppNotifyConflictError } from './app-notify-conflict-error.ts';
import { dispatchedEvents, distinctEventCodes, type EventSource } from './event-codes.ts';
import {
  type RaisedEvent,
  type RaisedEventContext,
  raisedEventOf,
  type RaisingObject,
} from './raised-event.ts';
import { triggerKey } from './ui-id-names.ts';

/** The function that tells the event hook what happens to one object. */
export interface AppNotifyCallback extends RaisingObject {
  readonly callbackName: string;
  /** What it is registered for. */
  readonly eventCodes: readonly string[];
  /** The event bindings behind it. */
  readonly sources: readonly EventSource[];
}

export interface NotifyContext extends RaisedEventContext {
  /** Leaves out a trigger that the hook couldn't tell from another. Otherwise it is an error. */
  readonly skipTriggerConflicts?: boolean;
}

/** One callback for each object that has events, in the order in which its first event stands. */
export function collectAppNotifyCallbacks(
  scope: string,
  widgets: WidgetTree,
  context: NotifyContext,
): AppNotifyCallback[] {
  const events = [...walkWidgets(widgets)].flatMap((widget) => notifyingEvents(widget, context));
  const takenNames = new Set<string>();
  const eventsByObject = groupBy(events, ({ object }) =>
    triggerKey(object.widgetId, object.triggerId ?? ''),
  );
  return [...eventsByObject.values()].map((own) => {
    const { object, callbackBase } = own[0];
    const base = toCIdentifier(`${scope}_${callbackBase}_app_cb`);
    const callbackName = freeName(base, (name) => takenNames.has(name));
    takenNames.add(callbackName);
    const sources = own.map((event) => event.source);
    return { ...object, callbackName, eventCodes: distinctEventCodes(sources), sources };
  });
}

function notifyingEvents(widget: WidgetNode, context: NotifyContext): RaisedEvent[] {
  const events = dispatchedEvents(widget.events).flatMap(
    (event) => raisedEventOf(widget, event, context) ?? [],
  );
  return events.filter((event) => {
    const first = events.find((other) => looksTheSame(other, event));
    if (!first?.trigger || !event.trigger || first.trigger.id === event.trigger.id) return true;
    if (context.skipTriggerConflicts) return false;
    const names = [first.trigger.name, event.trigger.name] as const;
    throw new AppNotifyConflictError(widget.varName, event.source.eventCode, names);
  });
}

/** Whether one inner widget raises both with the same event. */
function looksTheSame(a: RaisedEvent, b: RaisedEvent): boolean {
  return a.trigger?.widgetId === b.trigger?.widgetId && a.source.eventCode === b.source.eventCode;
}
