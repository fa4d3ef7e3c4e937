/*
 * Checks what the events and timers of a project would do, and reports those that are incomplete
 * or point at something that is gone. Events of screens and widgets and the actions of timers all
 * end up in the same check of actions. Along the way an owner record says where the action
 * belongs, and its label grows into the start of the message. The inner checks return bare
 * problems, to which the outer ones add the kind of check, the screen and the widget.
 */
import { type ActionProblem, findActionProblem } from '../../../model/events/action-problems.ts';
import { getContentChangeProps } from '../../../model/events/change-props.ts';
import {
  type ActionFields,
  type EventAction,
  targetWidgetIdOf,
} from '../../../model/events/event-action.ts';
import type { EventBinding } from '../../../model/events/event-binding.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { Screen } from '../../../model/project/screen.ts';
import { getActiveLanguageCodes } from '../../../model/texts/languages.ts';
import { globalTimerScreenId, type TimerDef } from '../../../model/timers/timer-def.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { FoundIssue, ValidationContext } from './found-issue.ts';

/** Events and timers that do nothing, and actions whose targets are gone. */
export function checkEvents(context: ValidationContext): readonly FoundIssue[] {
  const { screens, timers = [] } = context.project;
  return [
    ...screens.flatMap((screen) => [
      ...checkEventsOf({ screen, label: `screen ${screen.name}` }, screen.events, context),
      ...[...walkWidgets(screen.widgets)].flatMap((widget) =>
        checkEventsOf({ screen, widget, label: widget.varName }, widget.events, context),
      ),
      ...checkTimers({ screen }, screen.timers, context),
    ]),
    ...checkTimers({}, timers, context),
  ];
}

/**
 * Travels down with the actions, so that a problem can be named and looked up in the right place.
 */
interface EventOwner {
  /** Absent for global timers. */
  readonly screen?: Screen;
  /** Absent for timers and for the events of the screen itself. */
  readonly widget?: WidgetNode;
  /**
   * Set just before the actions of an event are checked; the actions of timers have none.
   */
  readonly event?: EventBinding;
  /**
   * Begins each message, and is extended on the way: the varName of a widget gets the event code
   * appended.
   */
  readonly label: string;
}

/**
 * The part of an issue that depends on the action alone; where it was found is added by the
 * callers.
 */
type Problem = Pick<FoundIssue, 'severity' | 'message' | 'hint' | 'details'>;

function checkEventsOf(
  owner: EventOwner,
  events: readonly EventBinding[] = [],
  context: ValidationContext,
): readonly FoundIssue[] {
  const { screen, widget } = owner;
  // The widget is added only if there is one, so issues of the screen's own events carry no such
  // field.
  return events
    .flatMap((event) => checkEvent(event, owner, context))
    .map((problem) => ({ check: 'events', screen, ...(widget && { widget }), ...problem }));
}

/** No tool can change them. */
function checkTimers(
  owner: Pick<EventOwner, 'screen'>,
  timers: readonly TimerDef[] = [],
  context: ValidationContext,
): readonly FoundIssue[] {
  // The hint stands after the spread problem and so replaces its hint, which may name tools that
  // work on widget events only.
  return timers
    .flatMap(({ varName, actions }) =>
      checkActions(actions, { ...owner, label: `timer ${varName}` }, context),
    )
    .map((problem) => ({
      check: 'events',
      ...owner,
      ...problem,
      hint: 'Ask the user to change or remove it in the timers panel.',
    }));
}

/**
 * Stops at the first thing that makes the event useless: no event type, then no actions. Only a
 * complete event has its actions looked at.
 */
function checkEvent(
  event: EventBinding,
  owner: EventOwner,
  context: ValidationContext,
): readonly Problem[] {
  const { code, triggerId, actions } = event;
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
  // Merely a note, as an event without actions does no harm.
  if (actions.length === 0) {
    return [{ severity: 'info', message: `${owner.label} ${code} has no actions.` }];
  }
  return checkActions(actions, { ...owner, event, label: `${owner.label} ${code}` }, context);
}

function checkActions(
  actions: readonly EventAction[],
  owner: EventOwner,
  context: ValidationContext,
): readonly Problem[] {
  const { project } = context;
  // Global timers have no screen, so they are looked up under an id that stands for all of them.
  const place = { ...owner, documentId: owner.screen?.id ?? globalTimerScreenId };
  return actions.flatMap((action) => {
    const problem = findActionProblem(project, action, place);
    // Unknown content is left to checkWidgetTarget, which names each unsupported property. After
    // any other problem the target isn't looked at further, so one broken action yields one error.
    if (problem && problem !== 'unknownContent') {
      const { message, ...words } = problemWords[problem](action, owner, project);
      return [{ severity: 'error', message: `${owner.label}: ${message}`, ...words }];
    }
    return checkWidgetTarget(action, owner, context);
  });
}

const todo = 'the generated code gets a TODO comment instead.';

/**
 * The mapped type demands words for each kind of problem, so a kind added to ActionProblem doesn't
 * compile until it has an entry here.
 */
const problemWords: {
  readonly [Kind in Exclude<ActionProblem, 'unknownContent'>]: (
    action: ActionFields & Pick<EventAction, 'type'>,
    owner: EventOwner,
    project: ProjectDocument,
  ) => Omit<Problem, 'severity'>;
} = {
  // Lists the names of the existing screens in the hint, so that a valid target can be picked
  // without another call.
  noScreen({ targetScreenId }, _, { screens }) {
    const names = screens.map(({ name }) => name).join(', ');
    return {
      message: `screen-jump targets a screen that no longer exists; ${todo}`,
      hint: `Point it at an existing screen (${names}) with widget_set_events, or remove the event.`,
      details: { targetScreenId },
    };
  },
  noFunction: ({ functionName }) => ({
    message: `call-function has no valid C function name (${functionName ?? 'empty'}); ${todo}`,
    hint: 'Set functionName to a C identifier implemented in custom/.',
  }),
  // The screen is mentioned only if the action belongs to one: a global timer's message speaks of
  // the global timers alone.
  noTimer: ({ targetTimerId }, { screen }) => ({
    message: `timer-control targets a timer that does not exist ${screen ? `on screen ${screen.name} or ` : ''}among the global timers; ${todo}`,
    hint: 'Pick one of the timers of the same screen, or a global timer.',
    details: { targetTimerId },
  }),
  noLanguage: ({ languageCode }) => ({
    message: `switch-language switches to a language that the project does not have (${languageCode ?? 'none chosen'}); ${todo}`,
    hint: 'Ask the user to choose one of the languages in the event panel.',
  }),
  noLanguageList: () => ({
    message: `switch-language follows the selected entry, which only a dropdown or roller has; ${todo}`,
    hint: 'Ask the user to choose a fixed language in the event panel.',
  }),
  noComponentAction: ({ componentActionName, componentActionId }) => ({
    message: `component-action calls an action that the component does not have (${componentActionName ?? componentActionId ?? 'none chosen'}); ${todo}`,
    hint: 'Remove the event (widget_set_events removeCodes) and add it again with an existing action.',
  }),
  // Tells a target that has been deleted from one that was never chosen. The remembered name is
  // preferred to the id, as the widget can no longer be asked for it.
  noWidget: ({ type, targetWidgetId, targetWidgetVarName }) => ({
    message: targetWidgetId
      ? `${type} targets a widget that no longer exists (${targetWidgetVarName ?? targetWidgetId}); ${todo}`
      : `${type} has no target widget, so it does nothing.`,
    hint: 'Remove the event (widget_set_events removeCodes) and add it again with an existing target.',
    details: { targetWidgetId },
  }),
};

/** Whether the target has what the action sets, under the name that the action remembers. */
function checkWidgetTarget(
  action: EventAction,
  { label, widget: owner }: EventOwner,
  { project, placeOf }: ValidationContext,
): readonly Problem[] {
  const targetWidgetId = targetWidgetIdOf(action);
  // An action without a target id applies to the widget that owns the event. Timers and screens
  // have no such widget, so there is nothing to check for them.
  const target = targetWidgetId ? placeOf(targetWidgetId)?.widget : owner;
  if (!target) return [];
  // With a single language, a text set by an action can't differ from its translations, so that
  // check is left out.
  const problems = [
    ...checkContent(action, label, target),
    ...(getActiveLanguageCodes(project).length > 1
      ? checkTranslatedContent(action, label, target)
      : []),
  ];
  // Not all types of action have this field, hence the test with in before it is read.
  const rememberedName = 'targetWidgetVarName' in action ? action.targetWidgetVarName : undefined;
  // Names are compared only for targets given by id. A rename doesn't break the action, so it is
  // reported as a warning, ahead of the other problems.
  if (!targetWidgetId || !rememberedName || rememberedName === target.varName) return problems;
  return [
    {
      severity: 'warning',
      message: `${label}: the action remembers the target as "${rememberedName}" but the widget is now called "${target.varName}".`,
      hint: 'Harmless for the generated code (it follows the id); re-save the event to refresh the name.',
    },
    ...problems,
  ];
}

/** A text that an action sets is the same in all languages. */
function checkTranslatedContent(
  action: EventAction,
  label: string,
  { varName, textKeys = {} }: WidgetNode,
): readonly Problem[] {
  const changes = action.type === 'set-style' ? (action.valueChanges ?? []) : [];
  // Only properties bound to a key matter, and only values with a letter in them: "42%" reads the
  // same everywhere, while "Ready" would need a translation.
  return changes
    .filter(({ property, value }) => textKeys[property] && /\p{L}/u.test(String(value)))
    .map(({ property, value }) => ({
      severity: 'warning',
      message: `${label}: set-value writes "${value}" into ${varName}.${property}, which is translated; it reads the same in every language.`,
      hint: 'Bind one label for each text to a key of its own, and show and hide them with set-general visible.',
    }));
}

/** Whether the target has what the action sets. */
function checkContent(
  action: EventAction,
  label: string,
  { type, varName }: WidgetNode,
): readonly Problem[] {
  const changes = action.type === 'set-style' ? (action.valueChanges ?? []) : [];
  // Typed as plain strings so that includes accepts whatever property name the action holds, even
  // one that this widget type doesn't know.
  const keys: readonly string[] = getContentChangeProps(type).map(({ key }) => key);
  // Gives one error for each unsupported property, so an action with three changes, two of them
  // unknown, yields two.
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
