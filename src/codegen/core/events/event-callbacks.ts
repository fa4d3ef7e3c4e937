import type { EventBinding } from '../../../model/events/event-binding.ts';
import type { WidgetTree } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { BuildContext } from '../build-context.ts';
import { notBuilt } from '../not-built.ts';

/** The function that runs the actions of one event. */
export interface EventCallback {
  /** The member of the struct that raises the event. */
  readonly varName: string;
  /** A component instance is a struct of its own, with its object in it. */
  readonly objSuffix: '' | '.obj';
  readonly callbackName: string;
  readonly eventCode: string;
  readonly additionalEventCodes: readonly string[];
  /** C statements; none when the event does nothing. */
  readonly body: readonly string[];
}

/** For the widgets of a screen or a component, whose C name is the scope. */
export const buildEventCallbacks: (
  scope: string,
  widgets: WidgetTree,
  build: BuildContext,
) => EventCallback[] = (scope, widgets) => {
  const hasEvents = [...walkWidgets(widgets)].some(
    ({ events, properties }) => events?.length || properties.clickable,
  );
  return hasEvents ? notBuilt(`events of widgets on ${scope}`) : [];
};

/** For the events of the screen itself. */
export const buildScreenEventCallbacks: (
  scope: string,
  events: readonly EventBinding[],
  build: BuildContext,
) => EventCallback[] = (scope, events) => (events.length > 0 ? notBuilt(`events of ${scope}`) : []);
