import type { ComponentDef, ComponentTrigger } from '../components/component-def.ts';
import { isComponentInstance } from '../components/component-instances.ts';
import { resolveComponentTrigger } from '../components/component-interface.ts';
import type { EventBinding } from '../events/event-binding.ts';
import { toCIdentifier } from '../naming/c-identifier.ts';
import { freeName } from '../typographies/free-name.ts';
import type { WidgetNode, WidgetTree } from '../widgets/widget-node.ts';
import { walkWidgets } from '../widgets/widget-tree.ts';
import { AppNotifyConflictError } from './app-notify-conflict-error.ts';
import {
  dispatchedEvents,
  distinctEventCodes,
  type EventSource,
  type LvglMajor,
  registeredEventCode,
} from './event-codes.ts';
import { groupBy } from './group-by.ts';
import { triggerCName, triggerKey } from './ui-id-names.ts';

/** The function that tells the event hook what happens to one object. */
export interface AppNotifyCallback extends NotifyingObject {
  readonly callbackName: string;
  /** What it is registered for. */
  readonly eventCodes: readonly string[];
  /** The event bindings behind it. */
  readonly sources: readonly EventSource[];
}

interface NotifyingObject {
  /** The widget or, for a trigger, the component instance. */
  readonly widgetId: string;
  readonly triggerId?: string;
  /** Its place in the screen's struct, together with the suffix. */
  readonly varName: string;
  readonly objSuffix: '' | '.obj';
  /** For a trigger the type of the inner widget. */
  readonly widgetType: string;
}

export interface NotifyContext {
  readonly findComponent: (id: string | undefined) => ComponentDef | undefined;
  readonly major: LvglMajor;
  /** Leaves out a trigger that the hook couldn't tell from another. Otherwise it is an error. */
  readonly skipTriggerConflicts?: boolean;
}

/** One callback for each object that has events, in the order in which its first event stands. */
export function collectAppNotifyCallbacks(
  scope: string,
  widgets: WidgetTree,
  context: NotifyContext,
): AppNotifyCallback[] {
  const notices = [...walkWidgets(widgets)].flatMap((widget) => noticesOf(widget, context));
  const takenNames = new Set<string>();
  const noticesByObject = groupBy(notices, ({ object }) =>
    triggerKey(object.widgetId, object.triggerId ?? ''),
  );
  return [...noticesByObject.values()].map((own) => {
    const { object, callbackBase } = own[0];
    const base = toCIdentifier(`${scope}_${callbackBase}_app_cb`);
    const callbackName = freeName(base, (name) => takenNames.has(name));
    takenNames.add(callbackName);
    const sources = own.map((notice) => notice.source);
    return { ...object, callbackName, eventCodes: distinctEventCodes(sources), sources };
  });
}

/** One event of one object. */
interface Notice {
  readonly object: NotifyingObject;
  readonly callbackBase: string;
  readonly source: EventSource;
  readonly trigger?: ComponentTrigger;
}

function noticesOf(widget: WidgetNode, context: NotifyContext): Notice[] {
  const notices = dispatchedEvents(widget.events).flatMap(
    (event) => noticeOf(widget, event, context) ?? [],
  );
  return notices.filter((notice) => {
    const first = notices.find((other) => looksTheSame(other, notice));
    if (!first?.trigger || !notice.trigger || first.trigger.id === notice.trigger.id) return true;
    if (context.skipTriggerConflicts) return false;
    const names = [first.trigger.name, notice.trigger.name] as const;
    throw new AppNotifyConflictError(widget.varName, notice.source.eventCode, names);
  });
}

/** Whether one inner widget raises both with the same event. */
function looksTheSame(a: Notice, b: Notice): boolean {
  return a.trigger?.widgetId === b.trigger?.widgetId && a.source.eventCode === b.source.eventCode;
}

/** Nothing when the component no longer has the trigger or its widget. */
function noticeOf(
  widget: WidgetNode,
  { code, triggerId, buttonIndex }: EventBinding,
  { findComponent, major }: NotifyContext,
): Notice | undefined {
  const { id: widgetId, type, varName } = widget;
  const sourceOf = (logicalCode: string, widgetType: string): EventSource => ({
    eventCode: registeredEventCode(logicalCode, widgetType, buttonIndex, major),
    logicalCode,
    buttonIndex,
  });
  const isInstance = isComponentInstance(widget);
  if (!isInstance || !triggerId) {
    const objSuffix = isInstance ? '.obj' : '';
    return {
      object: { widgetId, varName, objSuffix, widgetType: type },
      callbackBase: varName,
      source: sourceOf(code, type),
    };
  }
  const resolved = resolveComponentTrigger(findComponent(widget.componentId), triggerId);
  if (!resolved) return undefined;
  const { trigger, widget: inner } = resolved;
  const innerName = `${varName}.${inner.varName}`;
  return {
    object: { widgetId, triggerId, varName: innerName, objSuffix: '', widgetType: inner.type },
    callbackBase: `${varName}_${triggerCName(trigger)}`,
    source: sourceOf(trigger.code, inner.type),
    trigger,
  };
}
