/*
 * Defines the kinds of action that timers can have, finds the kind whose editor fits a stored
 * action, and makes new actions from templates. A kind mostly equals the action type; only
 * "set-content" stands for a set-style action that changes nothing but content.
 */
import { newId } from '../../base/ids.ts';
import type { EventAction } from './event-action.ts';

/** The kinds of action that the timers panel offers, in its order, with the keys of their labels. */
export const timerActionKindLabelKeys = {
  'call-function': 'timersPanel.actions.kind.callFunction',
  'custom-code': 'timersPanel.actions.kind.customCode',
  'set-content': 'timersPanel.actions.kind.setContent',
  'widget-action': 'timersPanel.actions.kind.widgetAction',
  'timer-control': 'timersPanel.actions.kind.timerControl',
  'screen-jump': 'timersPanel.actions.kind.screenJump',
  'switch-language': 'timersPanel.actions.kind.switchLanguage',
} as const;

/**
 * Taken from the label keys, so a new kind needs a label there and, through the check on
 * newActions, a template too.
 */
export type TimerActionKind = keyof typeof timerActionKindLabelKeys;

/**
 * Object.keys returns string keys in the order in which they are written, which gives the order of
 * the panel.
 */
export const timerActionKinds = Object.keys(timerActionKindLabelKeys) as readonly TimerActionKind[];

/** The widget actions offered for timers. */
export const widgetOperations = [
  'show',
  'hide',
  'toggle-hidden',
  'enable',
  'disable',
  'check',
  'uncheck',
  'toggle-checked',
  'increment-value',
  'decrement-value',
] as const;

/** The editor for an action. Absent: the timers panel can only move or remove it. */
export function actionEditorKind(action: EventAction): TimerActionKind | undefined {
  // The search gives undefined for a type without a form here, such as "play-animation".
  if (action.type !== 'set-style') return timerActionKinds.find((kind) => kind === action.type);
  const { valueChanges, styleChanges, generalChanges, animation } = action;
  // Empty lists don't count as more, but an animation does even if it is an empty object.
  const hasMore = styleChanges?.length || generalChanges?.length || animation;
  return valueChanges?.length && !hasMore ? 'set-content' : undefined;
}

export function createAction(
  kind: TimerActionKind,
  options: { readonly languageCode?: string } = {},
): EventAction {
  // The copy is shallow: new set-content actions share the valueChanges list of the template, so
  // edits must replace that list and not change it in place.
  const action = { id: newId(), ...newActions[kind] };
  // Other kinds ignore the options. Without a language code the new switch stays incomplete.
  return action.type === 'switch-language' ? { ...action, ...options } : action;
}

/**
 * The empty ids, name and code keep a new action incomplete until the user fills them in.
 */
const newActions = {
  'call-function': { type: 'call-function', functionName: '' },
  'custom-code': { type: 'custom-code', customCode: '' },
  'set-content': {
    type: 'set-style',
    targetWidgetId: '',
    valueChanges: [{ property: 'text', value: '' }],
  },
  'widget-action': {
    type: 'widget-action',
    targetWidgetId: '',
    widgetOperation: 'toggle-hidden',
  },
  'timer-control': { type: 'timer-control', targetTimerId: '', timerOperation: 'start' },
  'screen-jump': {
    type: 'screen-jump',
    targetScreenId: '',
    screenAnimType: 'none',
    screenAnimDurationMs: 200,
    screenAutoDelete: true,
  },
  'switch-language': { type: 'switch-language', languageMode: 'fixed' },
} as const satisfies Record<TimerActionKind, object>;
