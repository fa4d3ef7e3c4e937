import type { Screen } from '../project/screen.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import { isLanguageList } from './action-problems.ts';
import {
  type ActionChoice,
  actionChoice,
  type ActionFields,
  type EventAction,
  patchAction,
  screenJumpSettings,
} from './event-action.ts';
import { defaultCustomCode, type EventOwner } from './event-edits.ts';

/** What an action of an event can aim at. */
export interface ActionTargets {
  /** All widgets of the edited screen. */
  readonly widgets: readonly WidgetNode[];
  readonly screens: readonly Pick<Screen, 'id' | 'name'>[];
  readonly activeScreenId: string;
  /** A language that the product doesn't start with, or its only one. */
  readonly otherLanguage?: string;
}

export interface ConversionContext extends ActionTargets {
  readonly owner: EventOwner;
  readonly eventCode: string;
  /** Not to be chosen for the user, as long as there is another one. */
  readonly usedWidgetIds?: ReadonlySet<string>;
  readonly usedScreenIds?: ReadonlySet<string>;
}

/** Gives an action another type; the fields of the earlier one stay. The same one: it has it. */
export function convertActionType(
  action: EventAction,
  choice: ActionChoice,
  context: ConversionContext,
): EventAction {
  const fields: ActionFields = action;
  if (choice === actionChoice(action.type)) return action;
  switch (choice) {
    case 'custom-code': {
      const { customCode = defaultCustomCode(context.owner, context.eventCode) } = fields;
      return patchAction(action, { type: choice, customCode });
    }
    case 'call-function':
      return patchAction(action, { type: choice, functionName: fields.functionName ?? '' });
    case 'timer-control':
      return patchAction(action, {
        type: choice,
        timerOperation: fields.timerOperation ?? 'start',
      });
    case 'switch-language': {
      if (fields.languageMode) return patchAction(action, { type: choice });
      const languageMode = isLanguageList(context.owner.type) ? 'follow-target' : 'fixed';
      const { languageCode = context.otherLanguage } = fields;
      return patchAction(action, { type: choice, languageMode, languageCode });
    }
    case 'component-action':
      return patchAction(action, {
        type: choice,
        ...noWidget,
        targetScreenId: undefined,
        componentActionId: undefined,
        componentActionName: undefined,
      });
    case 'widget-action':
      return aimAtFirst(action, context);
  }
}

/**
 * Gives an action a target: a widget that the event does nothing to yet, or a screen where there
 * are no widgets.
 */
function aimAtFirst(action: EventAction, context: ConversionContext): EventAction {
  const { widgets, screens, activeScreenId, usedWidgetIds, usedScreenIds } = context;
  const widget = widgets.find(({ id }) => !usedWidgetIds?.has(id)) ?? widgets[0];
  if (widget) {
    const fresh = { styleChanges: [], generalChanges: [], valueChanges: [], animation: {} };
    return setStyleActionFrom(patchAction(action, fresh), widget.id, context);
  }
  const free = screens.filter(({ id }) => !usedScreenIds?.has(id));
  const screen = free.find(({ id }) => id !== activeScreenId) ?? free[0] ?? screens[0];
  return screenJumpActionFrom(action, screen?.id);
}

/** The action for this widget, with the changes that it makes already. */
export function setStyleActionFrom(
  action: EventAction,
  widgetId: string,
  { widgets, activeScreenId }: Pick<ActionTargets, 'widgets' | 'activeScreenId'>,
): EventAction {
  const {
    styleChanges = [],
    generalChanges = [],
    valueChanges = [],
    animation = {},
  } = action as ActionFields;
  return patchAction(action, {
    type: 'set-style',
    targetWidgetId: widgetId,
    targetWidgetVarName: widgets.find(({ id }) => id === widgetId)?.varName,
    targetScreenId: activeScreenId,
    styleChanges,
    generalChanges,
    valueChanges,
    animation,
  });
}

/** The action as a jump to this screen, with the settings that it has already. */
export function screenJumpActionFrom(action: EventAction, screenId?: string): EventAction {
  return patchAction(action, {
    type: 'screen-jump',
    ...noWidget,
    targetScreenId: screenId,
    ...screenJumpSettings(action),
  });
}

const noWidget = { targetWidgetId: undefined, targetWidgetVarName: undefined };
