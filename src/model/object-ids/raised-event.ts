import type { ComponentDef, ComponentTrigger } from '../components/component-def.ts';
import { isComponentInstance } from '../components/component-instances.ts';
import { resolveComponentTrigger } from '../components/component-interface.ts';
import type { EventBinding } from '../events/event-binding.ts';
import type { EventQueries } from '../lvgl/event-queries.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import { type EventSource, registeredEventCode } from './event-codes.ts';
import { triggerCName } from './ui-id-names.ts';

/** An event of the design with the object that raises it. */
export interface RaisedEvent {
  readonly object: RaisingObject;
  readonly source: EventSource;
  /** What the functions that answer it are named after. */
  readonly callbackBase: string;
  readonly trigger?: ComponentTrigger;
}

export interface RaisingObject {
  /** The widget or, for a trigger, the component instance. */
  readonly widgetId: string;
  readonly triggerId?: string;
  /** The object's place in the screen's struct, together with the suffix. */
  readonly varName: string;
  /** A component instance is a struct of its own, with its object in it. */
  readonly objSuffix: '' | '.obj';
  /** For a trigger the type of the inner widget. */
  readonly widgetType: string;
}

export interface RaisedEventContext {
  readonly findComponent: (id: string | undefined) => ComponentDef | undefined;
  readonly queries: EventQueries;
}

/**
 * The event of a widget that raises a trigger. Nothing when the component no longer has the trigger
 * or its widget.
 */
export function raisedEventOf(
  widget: WidgetNode,
  { code, triggerId, buttonIndex }: EventBinding,
  { findComponent, queries }: RaisedEventContext,
): RaisedEvent | undefined {
  const { id: widgetId, type, varName } = widget;
  const sourceOf = (logicalCode: string, widgetType: string): EventSource => ({
    eventCode: registeredEventCode(logicalCode, widgetType, queries),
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
