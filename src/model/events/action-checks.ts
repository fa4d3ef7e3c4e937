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
import { isDialogActionComplete } from './split-set-style.ts';

/** Whether a timer's action has all that code is generated from. */
export function isActionComplete(action: EventAction): boolean {
  // Files may hold types that nobody knows.
  const check = ownValue(
    completeness as Readonly<Record<string, (action: EventAction) => boolean>>,
    action.type,
  );
  return check?.(action) ?? true;
}

const completeness: {
  readonly [Type in EventActionType]: (action: ActionOf<Type>) => boolean;
} = {
  'call-function': ({ functionName }) => Boolean(functionName?.trim()),
  'custom-code': ({ customCode }) => Boolean(customCode?.trim()),
  'timer-control': ({ targetTimerId }) => Boolean(targetTimerId),
  'screen-jump': ({ targetScreenId }) => Boolean(targetScreenId),
  // A timer has no list from which a language could be taken.
  'switch-language': ({ languageMode, languageCode }) =>
    languageMode === 'fixed' && Boolean(languageCode),
  'widget-action': ({ targetWidgetId }) => Boolean(targetWidgetId),
  'set-style': (action) => Boolean(action.targetWidgetId) && isDialogActionComplete(action),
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
