import type { ActionOf, EventAction } from '../../../model/events/event-action.ts';
import { isCName } from '../../../model/object-ids/c-name.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { Screen } from '../../../model/project/screen.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { BuildContext } from '../build-context.ts';
import type { ActionContext } from './action-context.ts';
import { animationFunctions } from './animations.ts';

/** Calls a function that the user wrote. */
export function emitCallFunction(
  { functionName = '' }: ActionOf<'call-function'>,
  { build, event }: ActionContext,
): string[] {
  const name = functionName.trim();
  if (!name) return [];
  if (!isCName(name)) return ['/* TODO: call-function name is not a valid C identifier */'];
  const own = event ? eventParameter : timerParameter;
  const parameter = build.functionParameters.get(name) ?? own;
  if (parameter === own) return [`${name}(${event ? 'e' : 't'});`];
  return [`${name}(NULL); /* there is no ${parameter.split(' ')[0]} here */`];
}

const animationParameter = 'lv_anim_t * a';
const eventParameter = 'lv_event_t * e';
const timerParameter = 'lv_timer_t * t';

/**
 * What the functions of the user take. In C that is one type for each function, so one that is
 * called for several reasons gets NULL from the others. Animations can't choose what they pass.
 */
export function functionParameters(project: ProjectDocument): ReadonlyMap<string, string> {
  const { screens, components = [], timers = [] } = project;
  const widgets = [...screens, ...components].flatMap((owner) => [...walkWidgets(owner.widgets)]);
  const ofEvents = actionsOf([...widgets, ...screens].flatMap(({ events = [] }) => events));
  const ofTimers = actionsOf([...timers, ...screens.flatMap((screen) => screen.timers ?? [])]);
  // Of equal names the last one counts.
  return new Map([
    ...calledFunctions(ofTimers).map((name) => [name, timerParameter] as const),
    ...calledFunctions(ofEvents).map((name) => [name, eventParameter] as const),
    ...[...ofEvents, ...ofTimers]
      .flatMap(animationFunctions)
      .map((name) => [name, animationParameter] as const),
  ]);
}

/** Declares the functions of the user that actions call, also from their animations. */
export function treeCallFunctionDeclarations(
  { widgets, events = [], timers = [] }: Pick<Screen, 'widgets' | 'events' | 'timers'>,
  build: BuildContext,
): string[] {
  const widgetEvents = [...walkWidgets(widgets)].flatMap((widget) => widget.events ?? []);
  const actions = actionsOf([...widgetEvents, ...events, ...timers]);
  const names = new Set([...calledFunctions(actions), ...actions.flatMap(animationFunctions)]);
  return [...names].map((name) => `void ${name}(${build.functionParameters.get(name)});`);
}

function actionsOf(
  owners: readonly { readonly actions: readonly EventAction[] }[],
): readonly EventAction[] {
  return owners.flatMap(({ actions }) => actions);
}

function calledFunctions(actions: readonly EventAction[]): string[] {
  return actions
    .map((action) => (action.type === 'call-function' && action.functionName?.trim()) || '')
    .filter(isCName);
}
