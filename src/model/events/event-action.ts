import { newId } from '../../base/ids.ts';
import { ownValue } from '../../base/own-value.ts';
import {
  decisive,
  essential,
  listOf,
  number,
  oneOf,
  record,
  required,
  text,
  textOrNumber,
  type ValueOf,
  variants,
  yesNo,
} from '../project/record-kinds.ts';
import { styleChange } from '../styles/style-change.ts';
import { generalChangeProps } from './change-props.ts';

/** One step of an event or a timer. */
export type EventAction = ValueOf<typeof eventAction>;

export type EventActionType = EventAction['type'];
export type ActionOf<Type extends EventActionType> = Extract<EventAction, { type: Type }>;

type FieldName<Action> = Action extends unknown ? keyof Action : never;
type FieldValue<Action, Name> = Action extends unknown
  ? Name extends keyof Action
    ? Action[Name]
    : never
  : never;

/**
 * Fields of any type. An action whose type was changed keeps those of its earlier types, so that
 * they are there again when the user goes back.
 */
export type ActionFields = {
  readonly [Name in FieldName<EventAction>]?: FieldValue<EventAction, Name>;
};

/** Replaces whole fields. What doesn't fit the type is repaired, as in a file that is opened. */
export function patchAction(action: EventAction, patch: ActionFields): EventAction {
  return eventAction({ ...action, ...patch }, { count: 0 }) ?? action;
}

interface ActionTraits {
  /** What the action acts on, as far as that is a widget or a screen. */
  readonly target?: 'widget' | 'screen';
  /**
   * The target is one of the fields that the action's own editor shows. Without this the user chooses
   * it beside the editor, where "widget-action" stands for all such types and another target makes a
   * set-style action or a jump of them.
   */
  readonly editsTarget?: true;
  /** Fails when the screen has been deleted that the event is on. */
  readonly needsScreen?: boolean;
}

const actionTraits = {
  'call-function': {},
  'custom-code': { needsScreen: true },
  'timer-control': {},
  'screen-jump': { target: 'screen' },
  'switch-language': {},
  'widget-action': { target: 'widget', needsScreen: true },
  'set-style': { target: 'widget', needsScreen: true },
  'play-animation': { target: 'widget' },
  'component-action': { target: 'widget', editsTarget: true },
} as const satisfies Record<EventActionType, ActionTraits>;

/** Nothing for a type that nobody knows, which files may hold. */
const traitsOf = (type: EventActionType): ActionTraits | undefined => ownValue(actionTraits, type);

type WidgetActionType = {
  [Type in EventActionType]: (typeof actionTraits)[Type] extends { target: 'widget' }
    ? Type
    : never;
}[EventActionType];

/**
 * Whether an action acts on a widget. Other types may still hold the one that an earlier type of
 * theirs had.
 */
export function isWidgetAction(action: EventAction): action is ActionOf<WidgetActionType> {
  return traitsOf(action.type)?.target === 'widget';
}

/**
 * The widget that an action aims at. Absent for actions without a target, absent or empty while
 * none is chosen.
 */
export function targetWidgetIdOf(action: EventAction): string | undefined {
  return isWidgetAction(action) ? action.targetWidgetId : undefined;
}

type TargetedActionType = {
  [Type in EventActionType]: (typeof actionTraits)[Type] extends { editsTarget: true }
    ? never
    : (typeof actionTraits)[Type] extends { target: string }
      ? Type
      : never;
}[EventActionType];

/**
 * Whether the user chooses a widget or a screen for actions of this type, or of one that nobody
 * knows.
 */
export function actionNeedsTarget(type: EventActionType): type is TargetedActionType {
  const traits = traitsOf(type);
  return !traits || (traits.target !== undefined && !traits.editsTarget);
}

/** What the user can choose. "widget-action" stands for all types with a target. */
export type ActionChoice = Exclude<EventActionType, TargetedActionType> | 'widget-action';

export function actionChoice(type: EventActionType): ActionChoice {
  return actionNeedsTarget(type) ? 'widget-action' : type;
}

/** Whether an action of this type fails when the screen has been deleted that the event is on. */
export function actionNeedsScreen(type: EventActionType): boolean {
  return traitsOf(type)?.needsScreen ?? false;
}

export const screenAnimTypes = [
  'none',
  'over_left',
  'over_right',
  'over_top',
  'over_bottom',
  'move_left',
  'move_right',
  'move_top',
  'move_bottom',
  'fade_on',
] as const;

export function widgetOperationOf({ widgetOperation = 'show' }: ActionFields): string {
  return widgetOperation;
}

/** How a jump goes, with what the action doesn't say. */
export function screenJumpSettings({
  screenAnimType = 'none',
  screenAnimDurationMs = 200,
  screenAnimDelayMs = 0,
  screenAutoDelete = true,
}: ActionFields) {
  return { screenAnimType, screenAnimDurationMs, screenAnimDelayMs, screenAutoDelete };
}

export type ContentProperty = ValueChange['property'];
export type ValueChange = ValueOf<typeof valueChange>;

const valueChange = record({
  property: essential(oneOf('text', 'value', 'image', 'selected')),
  value: required(textOrNumber, ''),
});

export type GeneralChange = ValueOf<typeof generalChange>;

const generalChange = record({
  property: essential(oneOf(...generalChangeProps.map(({ key }) => key))),
  value: required(textOrNumber, ''),
});

export const animationEasings = [
  'linear',
  'ease_in',
  'ease_out',
  'ease_in_out',
  'overshoot',
  'bounce',
  'step',
] as const;

export type AnimationTrack = ValueOf<typeof animationTrack>;

const animationTrack = record({
  enabled: yesNo,
  from: number,
  to: number,
  timeMs: number,
  delayMs: number,
  easing: oneOf(...animationEasings),
  playbackTimeMs: number,
  playbackDelayMs: number,
  /** 0 means endless. */
  repeatCount: number,
  repeatDelayMs: number,
  startCbName: text,
  readyCbName: text,
  deleteCbName: text,
});

export type ActionAnimation = ValueOf<typeof animation>;

/** `move` animates x, `zoom` the transform zoom. */
const animation = record({ move: animationTrack, zoom: animationTrack });

const widgetTarget = { targetWidgetId: text, targetWidgetVarName: text };

/** The target may stand on another screen. */
const screenWidgetTarget = { ...widgetTarget, targetScreenId: text };

export const eventAction = variants(
  { id: required(text, newId) },
  {
    /** Calls a function that the user wrote. */
    'call-function': { functionName: text },
    /** C statements. */
    'custom-code': { customCode: text },
    'timer-control': {
      targetTimerId: text,
      /** Absent means start. */
      timerOperation: decisive(oneOf('start', 'stop')),
    },
    'screen-jump': {
      targetScreenId: text,
      screenAnimType: oneOf(...screenAnimTypes),
      screenAnimDurationMs: number,
      screenAnimDelayMs: number,
      /** The old screen is deleted. */
      screenAutoDelete: yesNo,
    },
    'switch-language': {
      /** 'follow-target' takes the language chosen in the list that raised the event. */
      languageMode: decisive(oneOf('fixed', 'follow-target')),
      languageCode: text,
    },
    'widget-action': {
      ...widgetTarget,
      widgetOperation: text,
    },
    'set-style': {
      ...screenWidgetTarget,
      valueChanges: listOf(valueChange),
      styleChanges: listOf(styleChange),
      generalChanges: listOf(generalChange),
      /** Switched off in the editor, which remembers their values. */
      disabledValueChanges: listOf(valueChange),
      disabledStyleChanges: listOf(styleChange),
      disabledGeneralChanges: listOf(generalChange),
      animation,
    },
    'play-animation': { ...screenWidgetTarget, animation },
    /** Calls an operation that the target's component exposes. */
    'component-action': {
      ...screenWidgetTarget,
      componentActionId: text,
      componentActionName: text,
    },
  },
);
