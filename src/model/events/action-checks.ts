import { ownValue } from '../../base/own-value.ts';
import { supportsContentChange, supportsWidgetOperation } from '../widgets/widget-abilities.ts';
import {
  actionNeedsScreen,
  type ActionOf,
  type EventAction,
  type EventActionType,
  screenJumpSettings,
  targetWidgetIdOf,
  widgetOperationOf,
} from './event-action.ts';

/** Whether an event's action does anything. The dialog drops those that don't. */
export const isDialogActionComplete = (action: EventAction): boolean =>
  passes(action, completeForEvents);

/** Whether a timer's action has all that code is generated from. */
export const isActionComplete = (action: EventAction): boolean => passes(action, completeForTimers);

type Completeness = {
  readonly [Type in EventActionType]: (action: ActionOf<Type>) => boolean;
};

function passes(action: EventAction, completeness: Completeness): boolean {
  // Files may hold types that nobody knows.
  const check = ownValue(
    completeness as Readonly<Record<string, (action: EventAction) => boolean>>,
    action.type,
  );
  return check?.(action) ?? true;
}

const completeForEvents: Completeness = {
  'call-function': ({ functionName }) => Boolean(functionName?.trim()),
  'custom-code': () => true,
  'timer-control': ({ targetTimerId }) => Boolean(targetTimerId),
  'screen-jump': () => true,
  'switch-language': () => true,
  'widget-action': () => true,
  'set-style': ({ styleChanges, generalChanges, valueChanges, animation }) =>
    [styleChanges, generalChanges, valueChanges].some((list) => list?.length) ||
    Boolean(animation?.move?.enabled || animation?.zoom?.enabled),
  'play-animation': () => true,
  'component-action': ({ targetWidgetId, componentActionId }) =>
    Boolean(targetWidgetId && componentActionId),
};

const completeForTimers: Completeness = {
  'call-function': completeForEvents['call-function'],
  'custom-code': ({ customCode }) => Boolean(customCode?.trim()),
  'timer-control': completeForEvents['timer-control'],
  'screen-jump': ({ targetScreenId }) => Boolean(targetScreenId),
  // A timer has no list from which a language could be taken.
  'switch-language': ({ languageMode, languageCode }) =>
    languageMode === 'fixed' && Boolean(languageCode),
  'widget-action': ({ targetWidgetId }) => Boolean(targetWidgetId),
  'set-style': (action) => Boolean(action.targetWidgetId) && completeForEvents['set-style'](action),
  // No form of the timers panel makes these two.
  'play-animation': () => true,
  'component-action': () => true,
};

/** A target that can't be looked up counts as supported. */
export function isActionTargetSupported(
  action: EventAction,
  widgetTypesById: ReadonlyMap<string, string>,
): boolean {
  const type = widgetTypesById.get(targetWidgetIdOf(action) ?? '');
  if (!type) return true;
  switch (action.type) {
    case 'widget-action':
      return supportsWidgetOperation(widgetOperationOf(action), type);
    case 'set-style':
      return (action.valueChanges ?? []).every(({ property }) =>
        supportsContentChange(property, type),
      );
    default:
      return true;
  }
}

/** Without a list of codes every language is accepted. */
export function isLanguageSwitchValid(
  action: EventAction,
  languageCodes?: readonly string[],
): boolean {
  if (action.type !== 'switch-language' || !languageCodes) return true;
  return Boolean(action.languageCode && languageCodes.includes(action.languageCode));
}

/** An instant jump deletes the screen whose widgets the later actions would use. */
export function hasActionAfterScreenJump(actions: readonly EventAction[]): boolean {
  const jump = actions.findIndex(deletesScreenAtOnce);
  return jump >= 0 && actions.slice(jump + 1).some(({ type }) => actionNeedsScreen(type));
}

function deletesScreenAtOnce(action: EventAction): boolean {
  if (action.type !== 'screen-jump' || !action.targetScreenId) return false;
  const { screenAutoDelete, screenAnimDurationMs, screenAnimDelayMs } = screenJumpSettings(action);
  return screenAutoDelete && screenAnimDurationMs === 0 && screenAnimDelayMs === 0;
}
