import { supportsContentChange, supportsWidgetOperation } from '../widgets/widget-abilities.ts';
import {
  type EventAction,
  screenJumpSettings,
  targetWidgetIdOf,
  widgetOperationOf,
} from './event-action.ts';
import { isDialogActionComplete } from './split-set-style.ts';

/** Whether a timer's action has all that code is generated from. */
export function isActionComplete(action: EventAction): boolean {
  switch (action.type) {
    case 'call-function':
      return Boolean(action.functionName?.trim());
    case 'custom-code':
      return Boolean(action.customCode?.trim());
    case 'timer-control':
      return Boolean(action.targetTimerId);
    case 'screen-jump':
      return Boolean(action.targetScreenId);
    case 'switch-language':
      // A timer has no list from which a language could be taken.
      return action.languageMode === 'fixed' && Boolean(action.languageCode);
    case 'widget-action':
      return Boolean(action.targetWidgetId);
    case 'set-style':
      return Boolean(action.targetWidgetId) && isDialogActionComplete(action);
    default:
      return true;
  }
}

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
  return jump >= 0 && actions.slice(jump + 1).some(({ type }) => widgetActionTypes.has(type));
}

const widgetActionTypes: ReadonlySet<EventAction['type']> = new Set([
  'set-style',
  'widget-action',
  'custom-code',
]);

function deletesScreenAtOnce(action: EventAction): boolean {
  if (action.type !== 'screen-jump' || !action.targetScreenId) return false;
  const { screenAutoDelete, screenAnimDurationMs, screenAnimDelayMs } = screenJumpSettings(action);
  return screenAutoDelete && screenAnimDurationMs === 0 && screenAnimDelayMs === 0;
}
