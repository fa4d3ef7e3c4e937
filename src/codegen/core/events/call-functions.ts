import type { EventAction } from '../../../model/events/event-action.ts';
import type { EventBinding } from '../../../model/events/event-binding.ts';
import type { TimerDef } from '../../../model/timers/timer-def.ts';
import type { WidgetTree } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import { notBuilt } from '../not-built.ts';

/** Declares the user's functions that actions call. */
export function treeCallFunctionDeclarations(
  widgets: WidgetTree,
  screenEvents: readonly EventBinding[] = [],
  timers: readonly TimerDef[] = [],
): string[] {
  const events = [
    ...[...walkWidgets(widgets)].flatMap((widget) => widget.events ?? []),
    ...screenEvents,
  ];
  const callsFunction = ({ type }: EventAction) => type === 'call-function';
  const isNeeded = [...events, ...timers].some(({ actions }) => actions.some(callsFunction));
  return isNeeded ? notBuilt('calls of user functions') : [];
}
