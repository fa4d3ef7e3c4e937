/*
 * Removes events and actions that refer to a trigger or an action which the component of an
 * instance has lost, and counts what was removed. Instances are first matched with their
 * components; then stale trigger events are dropped from the widgets, and after that stale calls
 * from the remaining events and those of the screen. The counts come from comparing the event
 * lists before and after each step.
 */
import { filterSame } from '../../base/lists.ts';
import type { EventAction } from '../events/event-action.ts';
import type { EventBinding } from '../events/event-binding.ts';
import { dropActions, mapWidgetEvents } from '../events/widget-events.ts';
import type { WidgetNode, WidgetTree } from '../widgets/widget-node.ts';
import { walkWidgets } from '../widgets/widget-tree.ts';
import { type ComponentDef, findComponentById } from './component-def.ts';
import { listComponentInstances } from './component-instances.ts';
import { findComponentAction, findTrigger } from './component-interface.ts';

export interface DroppedBindings {
  readonly droppedTriggerEvents: number;
  readonly droppedActions: number;
}

/**
 * Drops from a screen what refers to triggers and actions that its components no longer have.
 * References to missing instances and components stay.
 */
export function dropStaleInterfaceBindings(
  tree: WidgetTree,
  screenEvents: readonly EventBinding[] | undefined,
  components: readonly ComponentDef[] | undefined,
): {
  readonly widgets: WidgetTree;
  readonly screenEvents: readonly EventBinding[] | undefined;
  readonly result: DroppedBindings;
} {
  // An instance of an unknown component maps to undefined, which reads the same as an id that is
  // not in the map. Both checks below then treat the reference as not stale.
  const componentByInstance = new Map(
    listComponentInstances(tree).map(({ id, componentId }) => [
      id,
      findComponentById(components, componentId),
    ]),
  );
  const isStaleEvent = ({ triggerId }: EventBinding, { id }: WidgetNode) => {
    const component = componentByInstance.get(id);
    // Events without a trigger id do not depend on the component's interface and stay.
    return Boolean(component && triggerId && !findTrigger(component, triggerId));
  };
  const isStaleAction = (action: EventAction) => {
    if (action.type !== 'component-action') return false;
    const component = componentByInstance.get(action.targetWidgetId ?? '');
    return Boolean(component && !findComponentAction(component, action.componentActionId));
  };

  // Must run before the actions are dropped, so that the actions inside a stale event are not
  // counted separately.
  const withTriggers = mapWidgetEvents(tree, (events, widget) =>
    filterSame(events, (event) => !isStaleEvent(event, widget)),
  );
  const widgets = mapWidgetEvents(withTriggers, (events) => dropActions(events, isStaleAction));
  const keptScreenEvents = screenEvents && dropActions(screenEvents, isStaleAction);
  return {
    widgets,
    screenEvents: keptScreenEvents,
    result: {
      droppedTriggerEvents: eventsOf(tree).length - eventsOf(withTriggers).length,
      droppedActions:
        countActions(eventsOf(withTriggers, screenEvents)) -
        countActions(eventsOf(widgets, keptScreenEvents)),
    },
  };
}

function eventsOf(tree: WidgetTree, screenEvents: readonly EventBinding[] = []): EventBinding[] {
  return [...[...walkWidgets(tree)].flatMap((widget) => widget.events ?? []), ...screenEvents];
}

function countActions(events: readonly EventBinding[]): number {
  return events.reduce((count, event) => count + event.actions.length, 0);
}
