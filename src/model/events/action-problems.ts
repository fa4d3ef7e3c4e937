/*
 * Finds out whether an action can do anything at the place where it stands, and if not, why.
 * findActionProblem picks a check by the action's type and hands it the place together with the
 * project. The checks look up targets among the screens, timers, languages and widgets of that
 * project; those for widgets go through findTarget, which also decides what can be reached from
 * the place. listIdleHandlers applies the same checks to the handlers of a whole project.
 */
import { findComponentById } from '../components/component-def.ts';
import { type DesignDocument, listDesignDocuments } from '../components/component-documents.ts';
import {
  resolveComponentAction,
  resolveComponentTrigger,
} from '../components/component-interface.ts';
import { isCIdentifier } from '../naming/c-identifier.ts';
import { oncePerProject } from '../project/once-per-project.ts';
import type { ProjectDocument } from '../project/project-document.ts';
import { createDefaultI18n } from '../texts/i18n-defaults.ts';
import { globalTimerScreenId } from '../timers/timer-def.ts';
import { listTimerTargets } from '../timers/timer-targets.ts';
import { supportsContentChange } from '../widgets/widget-abilities.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import { walkWidgets } from '../widgets/widget-tree.ts';
import { type ActionOf, type EventAction, type EventActionType } from './event-action.ts';
import { type Handler, type HandlerPlace, listHandlers } from './handlers.ts';

/** Why an action does nothing in the product. */
export type ActionProblem =
  | 'noScreen'
  | 'noTimer'
  | 'noWidget'
  | 'noComponentAction'
  | 'noFunction'
  | 'noLanguage'
  | 'noLanguageList'
  | 'unknownContent';

/** What the action is for is gone, or was never chosen. */
export function isMissingTarget(problem: ActionProblem): boolean {
  return missingTargets.includes(problem);
}

/**
 * The other problems concern a function name, a language or a kind of content, not a target that
 * has to be picked again.
 */
const missingTargets: readonly ActionProblem[] = [
  'noScreen',
  'noTimer',
  'noWidget',
  'noComponentAction',
];

/**
 * Returns undefined both for an action that passes its check and for a type without one, so an
 * unknown type is not reported as a problem.
 */
export function findActionProblem(
  project: ProjectDocument,
  action: EventAction,
  place: HandlerPlace,
): ActionProblem | undefined {
  // Files may hold types that nobody knows.
  const check = checks[action.type] as Check<EventActionType> | undefined;
  // The handler's place and the project are merged, so that a check can take whatever it needs
  // from one argument.
  return check?.(action, { ...place, project });
}

/** The events and timers with actions that do nothing, as far as they become code at all. */
export function listIdleHandlers(project: ProjectDocument): readonly Handler[] {
  // Timers have no event, so their code is undefined and passes the comparison with ''. One
  // failing action is enough to list a handler, even if its others work.
  return listHandlers(project).filter(
    (handler) =>
      handler.event?.code !== '' &&
      handler.actions.some((action) => findActionProblem(project, action, handler)),
  );
}

interface ActionPlace extends HandlerPlace {
  readonly project: ProjectDocument;
}

type Check<Type extends EventActionType> = (
  action: ActionOf<Type>,
  place: ActionPlace,
) => ActionProblem | undefined;

/**
 * The mapped type demands an entry for each action type, so adding a type without a check fails to
 * compile. Custom code is not inspected and never counts as a problem.
 */
const checks: { readonly [Type in EventActionType]: Check<Type> } = {
  'custom-code': () => undefined,
  'call-function': ({ functionName = '' }) =>
    isCIdentifier(functionName.trim()) ? undefined : 'noFunction',
  'screen-jump': ({ targetScreenId }, { project }) =>
    project.screens.some(({ id }) => id === targetScreenId) ? undefined : 'noScreen',
  'timer-control'({ targetTimerId }, { project, documentId }) {
    // The document decides which timers can be reached: a timer of the screen 'home' is not a
    // target on 'menu'.
    const timers = listTimerTargets(documentId, project.screens, project.timers ?? []);
    return timers.some(({ id }) => id === targetTimerId) ? undefined : 'noTimer';
  },
  'switch-language'({ languageMode, languageCode }, place) {
    // An absent mode is treated like 'follow-target', so the language code is then ignored.
    if (languageMode !== 'fixed') return raisesFromList(place) ? undefined : 'noLanguageList';
    // A project without language settings is checked against the default ones.
    const { languages } = place.project.i18n ?? createDefaultI18n();
    return languages.some(({ code }) => code === languageCode) ? undefined : 'noLanguage';
  },
  'widget-action': ({ targetWidgetId }, place) =>
    findTarget(targetWidgetId, place) ? undefined : 'noWidget',
  'component-action'({ targetWidgetId, componentActionId }, place) {
    const instance = findTarget(targetWidgetId, place);
    // Tested first, so that 'noComponentAction' means the instance is there but its component
    // doesn't offer the action.
    if (!instance) return 'noWidget';
    const component = findComponentById(place.project.components, instance.componentId);
    return resolveComponentAction(component, componentActionId) ? undefined : 'noComponentAction';
  },
  'play-animation': ({ targetWidgetId }, place) =>
    findStyledType(targetWidgetId, place) ? undefined : 'noWidget',
  'set-style'({ targetWidgetId, valueChanges = [] }, place) {
    const type = findStyledType(targetWidgetId, place);
    if (!type) return 'noWidget';
    // One unsuited property marks the whole action. An empty list passes, since the action may
    // have style or general changes instead.
    return valueChanges.every(({ property }) => supportsContentChange(property, type))
      ? undefined
      : 'unknownContent';
  },
};

/** Whether the place of its chosen entry can tell a language. */
function raisesFromList({ project, widget, event }: ActionPlace): boolean {
  const component = findComponentById(project.components, widget?.componentId);
  // For a component instance, the widget behind the trigger counts, not the instance: a card whose
  // trigger belongs to a dropdown passes as a list. Without such a trigger the handler's own
  // widget is judged.
  const raising = resolveComponentTrigger(component, event?.triggerId)?.widget ?? widget;
  return isLanguageList(raising?.type);
}

export function isLanguageList(type: string | undefined): boolean {
  return type === 'lv_dropdown' || type === 'lv_roller';
}

/**
 * The type of what an action styles: without a target, the widget or the screen that the action
 * belongs to.
 */
function findStyledType(targetId: string | undefined, place: ActionPlace): string | undefined {
  if (targetId) return findTarget(targetId, place)?.type;
  // A global timer belongs to neither a widget nor a screen, so nothing is left to style.
  // Elsewhere a handler without a widget styles the screen.
  return place.documentId === globalTimerScreenId ? undefined : (place.widget?.type ?? 'screen');
}

/** From elsewhere nothing reaches the widgets inside a component. */
function findTarget(
  id: string | undefined,
  { project, documentId }: ActionPlace,
): WidgetNode | undefined {
  const place = widgetPlaces(project).get(id ?? '');
  // Widgets on screens are found from any document, those of a component just from within that
  // component.
  return place && (!place.document.isComponent || place.document.id === documentId)
    ? place.widget
    : undefined;
}

/**
 * Keeps the document beside each widget because findTarget needs it to judge reach. If two widgets
 * share an id, the later one in the walk wins.
 */
const widgetPlaces = oncePerProject(
  (
    project,
  ): ReadonlyMap<string, { readonly widget: WidgetNode; readonly document: DesignDocument }> =>
    new Map(
      listDesignDocuments(project).flatMap((document) =>
        [...walkWidgets(document.widgets)].map((widget) => [widget.id, { widget, document }]),
      ),
    ),
);
