import type { EventAction } from '../events/event-action.ts';
import type { EventBinding } from '../events/event-binding.ts';
import type { Screen } from '../project/screen.ts';
import { walkWidgets } from '../widgets/widget-tree.ts';
import { listComponentInstances } from './component-instances.ts';

/** An event that uses a trigger or an action of a component. */
export interface InterfaceUsage {
  readonly screenId: string;
  readonly screenName: string;
  /** Absent for an event of the screen itself. */
  readonly ownerVarName?: string;
  readonly eventCode: string;
  /** What the event does on the trigger, or how often it calls the action. */
  readonly actionCount: number;
}

/** What stops working when the component loses a trigger or an action. */
export function findInterfaceUsages(
  screens: readonly Screen[],
  componentId: string,
  kind: 'trigger' | 'action',
  id: string,
): InterfaceUsage[] {
  return screens.flatMap((screen) => {
    const instances = listComponentInstances(screen.widgets, componentId);
    const instanceIds = new Set(instances.map((instance) => instance.id));
    const usageOf = (event: EventBinding, actionCount: number, ownerVarName?: string) => ({
      screenId: screen.id,
      screenName: screen.name,
      ownerVarName,
      eventCode: event.code,
      actionCount,
    });
    if (kind === 'trigger') {
      return instances.flatMap(({ varName, events = [] }) =>
        events
          .filter((event) => event.triggerId === id)
          .map((event) => usageOf(event, event.actions.length, varName)),
      );
    }
    const isCall = (action: EventAction) =>
      action.type === 'component-action' &&
      action.componentActionId === id &&
      instanceIds.has(action.targetWidgetId ?? '');
    const owners = [...walkWidgets(screen.widgets), { events: screen.events, varName: undefined }];
    return owners.flatMap(({ varName, events = [] }) =>
      events
        .map((event) => usageOf(event, event.actions.filter(isCall).length, varName))
        .filter((usage) => usage.actionCount > 0),
    );
  });
}
