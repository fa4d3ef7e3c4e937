import type { CallFunctionAction, EventAction } from '../../../model/events/event-action.ts';
import type { EventBinding } from '../../../model/events/event-binding.ts';
import { isCName } from '../../../model/object-ids/c-name.ts';
import type { TimerDef } from '../../../model/timers/timer-def.ts';
import type { WidgetTree } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { ActionContext } from './action-context.ts';
import { animationFunctions } from './animations.ts';

/** Calls a function that the user wrote. */
export function emitCallFunction(
  { functionName = '' }: CallFunctionAction,
  { event }: ActionContext,
): string[] {
  const name = functionName.trim();
  if (!name) return [];
  return isCName(name)
    ? [`${name}(${event ? 'e' : 't'});`]
    : ['/* TODO: call-function name is not a valid C identifier */'];
}

/** Declares the functions of the user that actions call, also from their animations. */
export function treeCallFunctionDeclarations(
  widgets: WidgetTree,
  screenEvents: readonly EventBinding[] = [],
  timers: readonly TimerDef[] = [],
): string[] {
  const widgetEvents = [...walkWidgets(widgets)].flatMap((widget) => widget.events ?? []);
  const ofEvents = [...widgetEvents, ...screenEvents].flatMap(({ actions }) => actions);
  const ofTimers = timers.flatMap(({ actions }) => actions);
  const declarations = [
    ...calledFunctions(ofEvents).map((name) => `void ${name}(lv_event_t * e);`),
    ...calledFunctions(ofTimers).map((name) => `void ${name}(lv_timer_t * t);`),
    ...[...ofEvents, ...ofTimers]
      .flatMap(animationFunctions)
      .map((name) => `void ${name}(lv_anim_t * a);`),
  ];
  return [...new Set(declarations)];
}

function calledFunctions(actions: readonly EventAction[]): string[] {
  return actions
    .map((action) => (action.type === 'call-function' && action.functionName?.trim()) || '')
    .filter(isCName);
}
