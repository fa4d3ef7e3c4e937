import { newId } from '../../base/ids.ts';
import {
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

/** Absent for actions without a target, absent or empty while none is chosen. */
export function targetWidgetIdOf(action: EventAction): string | undefined {
  return 'targetWidgetId' in action ? action.targetWidgetId : undefined;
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
    /** Of a function that the user wrote. */
    'call-function': { functionName: text },
    /** C statements. */
    'custom-code': { customCode: text },
    'timer-control': {
      targetTimerId: text,
      /** Absent means start. */
      timerOperation: oneOf('start', 'stop'),
    },
    'screen-jump': {
      targetScreenId: text,
      screenAnimType: oneOf(...screenAnimTypes),
      /** Absent means 200. */
      screenAnimDurationMs: number,
      screenAnimDelayMs: number,
      /** Absent means true: the old screen is deleted. */
      screenAutoDelete: yesNo,
    },
    'switch-language': {
      /** 'follow-target' takes the language chosen in the list that raised the event. */
      languageMode: oneOf('fixed', 'follow-target'),
      languageCode: text,
    },
    'widget-action': {
      ...widgetTarget,
      /** Absent means show. */
      widgetOperation: text,
    },
    'set-style': {
      ...screenWidgetTarget,
      valueChanges: listOf(valueChange),
      styleChanges: listOf(styleChange),
      generalChanges: listOf(generalChange),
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
