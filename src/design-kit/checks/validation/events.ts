import { isCIdentifier } from '../../../model/naming/c-identifier.ts';
import { getContentChangeProps } from '../../../model/events/change-props.ts';
import {
  type ActionOf,
  type EventAction,
  type EventActionType,
  targetWidgetIdOf,
} from '../../../model/events/event-action.ts';
import type { EventBinding } from '../../../model/events/event-binding.ts';
import type { Screen } from '../../../model/project/screen.ts';
import { listTimerTargets } from '../../../model/timers/timer-targets.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { FoundIssue, ValidationContext } from './found-issue.ts';

/** Events that do nothing, and actions whose targets are gone. */
export function checkEvents(context: ValidationContext): readonly FoundIssue[] {
  return context.project.screens.flatMap((screen) => [
    ...checkEventsOf({ screen, label: `screen ${screen.name}` }, screen.events, context),
    ...[...walkWidgets(screen.widgets)].flatMap((widget) =>
      checkEventsOf({ screen, widget, label: widget.varName }, widget.events, context),
    ),
  ]);
}

interface EventOwner {
  readonly screen: Screen;
  /** Absent for the events of the screen itself. */
  readonly widget?: WidgetNode;
  readonly label: string;
}

type Problem = Pick<FoundIssue, 'severity' | 'message' | 'hint' | 'details'>;

function checkEventsOf(
  owner: EventOwner,
  events: readonly EventBinding[] = [],
  context: ValidationContext,
): readonly FoundIssue[] {
  const { screen, widget } = owner;
  return events
    .flatMap((event) => checkEvent(event, owner, context))
    .map((problem) => ({ check: 'events', screen, ...(widget && { widget }), ...problem }));
}

function checkEvent(
  { code, triggerId, actions }: EventBinding,
  owner: EventOwner,
  context: ValidationContext,
): readonly Problem[] {
  // The trigger of a component says itself which event raises it.
  if (!code && !triggerId) {
    return [
      {
        severity: 'warning',
        message: `${owner.label} has an event with no event type selected; no code is generated for it.`,
        hint: "Pick an event type for it, or delete it, in the editor's event panel.",
      },
    ];
  }
  if (actions.length === 0) {
    return [{ severity: 'info', message: `${owner.label} ${code} has no actions.` }];
  }
  const label = `${owner.label} ${code}`;
  return actions.flatMap((action) => {
    const check = actionChecks[action.type] as ActionCheck<EventActionType> | undefined;
    return (check ?? checkWidgetTarget)(action, { ...owner, label }, context);
  });
}

type ActionCheck<Type extends EventActionType> = (
  action: ActionOf<Type>,
  owner: EventOwner,
  context: ValidationContext,
) => readonly Problem[];

const todo = 'the generated code gets a TODO comment instead.';

/** All other actions aim at a widget. */
const actionChecks: { readonly [Type in EventActionType]?: ActionCheck<Type> } = {
  'custom-code': () => [],
  'switch-language': () => [],
  'screen-jump'({ targetScreenId }, { label }, { project: { screens } }) {
    if (screens.some(({ id }) => id === targetScreenId)) return [];
    const names = screens.map(({ name }) => name).join(', ');
    return [
      {
        severity: 'error',
        message: `${label}: screen-jump targets a screen that no longer exists; ${todo}`,
        hint: `Point it at an existing screen (${names}) with widget_set_events, or remove the event.`,
        details: { targetScreenId },
      },
    ];
  },
  'call-function'({ functionName }, { label }) {
    if (isCIdentifier(functionName?.trim() ?? '')) return [];
    return [
      {
        severity: 'error',
        message: `${label}: call-function has no valid C function name (${functionName ?? 'empty'}); ${todo}`,
        hint: 'Set functionName to a C identifier implemented in custom/.',
      },
    ];
  },
  'timer-control'({ targetTimerId }, { label, screen }, { project }) {
    const timers = listTimerTargets(screen.id, project.screens, project.timers ?? []);
    if (timers.some(({ id }) => id === targetTimerId)) return [];
    return [
      {
        severity: 'error',
        message: `${label}: timer-control targets a timer that does not exist on screen ${screen.name} or among the global timers; ${todo}`,
        hint: 'Pick one of the timers of the same screen, or a global timer.',
        details: { targetTimerId },
      },
    ];
  },
};

function checkWidgetTarget(
  action: EventAction,
  { label, widget: owner }: EventOwner,
  { placeOf }: ValidationContext,
): readonly Problem[] {
  const targetWidgetId = targetWidgetIdOf(action);
  if (!targetWidgetId) return owner ? checkContent(action, label, owner) : [];
  const target = placeOf(targetWidgetId)?.widget;
  const rememberedName = 'targetWidgetVarName' in action ? action.targetWidgetVarName : undefined;
  if (!target) {
    return [
      {
        severity: 'error',
        message: `${label}: ${action.type} targets a widget that no longer exists (${rememberedName ?? targetWidgetId}); ${todo}`,
        hint: 'Remove the event (widget_set_events removeCodes) and add it again with an existing target.',
        details: { targetWidgetId },
      },
    ];
  }
  const problems = checkContent(action, label, target);
  if (!rememberedName || rememberedName === target.varName) return problems;
  return [
    {
      severity: 'warning',
      message: `${label}: the action remembers the target as "${rememberedName}" but the widget is now called "${target.varName}".`,
      hint: 'Harmless for the generated code (it follows the id); re-save the event to refresh the name.',
    },
    ...problems,
  ];
}

/** Whether the target has what the action sets. */
function checkContent(
  action: EventAction,
  label: string,
  { type, varName }: WidgetNode,
): readonly Problem[] {
  const changes = action.type === 'set-style' ? (action.valueChanges ?? []) : [];
  const keys: readonly string[] = getContentChangeProps(type).map(({ key }) => key);
  return changes
    .filter(({ property }) => !keys.includes(property))
    .map(({ property }) => ({
      severity: 'error',
      message: `${label}: set-value "${property}" is not supported on ${varName} (${type}); ${todo}`,
      hint:
        keys.length > 0
          ? `Supported on ${type}: ${keys.join(', ')}.`
          : `${type} has no settable content.`,
    }));
}
