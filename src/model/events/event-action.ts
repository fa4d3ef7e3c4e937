import type { StyleChange } from '../styles/style-change.ts';
import type { generalChangeProps } from './change-props.ts';

/** One step of an event or a timer. */
export type EventAction =
  | CallFunctionAction
  | CustomCodeAction
  | TimerControlAction
  | ScreenJumpAction
  | SwitchLanguageAction
  | WidgetAction
  | SetStyleAction
  | PlayAnimationAction
  | ComponentAction;

export type EventActionType = EventAction['type'];

/** Absent for actions without a target, absent or empty while none is chosen. */
export function targetWidgetIdOf(action: EventAction): string | undefined {
  return 'targetWidgetId' in action ? action.targetWidgetId : undefined;
}

export interface CallFunctionAction {
  readonly id: string;
  readonly type: 'call-function';
  /** A function that the user wrote. */
  readonly functionName?: string;
}

export interface CustomCodeAction {
  readonly id: string;
  readonly type: 'custom-code';
  /** C statements. */
  readonly customCode?: string;
}

export interface TimerControlAction {
  readonly id: string;
  readonly type: 'timer-control';
  readonly targetTimerId?: string;
  /** Absent means start. */
  readonly timerOperation?: 'start' | 'stop';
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

export type ScreenAnimType = (typeof screenAnimTypes)[number];

export interface ScreenJumpAction {
  readonly id: string;
  readonly type: 'screen-jump';
  readonly targetScreenId?: string;
  readonly screenAnimType?: ScreenAnimType;
  /** Absent means 200. */
  readonly screenAnimDurationMs?: number;
  readonly screenAnimDelayMs?: number;
  /** Absent means true: the old screen is deleted. */
  readonly screenAutoDelete?: boolean;
}

export interface SwitchLanguageAction {
  readonly id: string;
  readonly type: 'switch-language';
  /** 'follow-target' takes the language chosen in the list that raised the event. */
  readonly languageMode?: 'fixed' | 'follow-target';
  readonly languageCode?: string;
}

/** Fields of the actions that aim at a widget. */
interface WidgetTarget {
  readonly targetWidgetId?: string;
  readonly targetWidgetVarName?: string;
}

/** The target may stand on another screen. */
interface ScreenWidgetTarget extends WidgetTarget {
  readonly targetScreenId?: string;
}

export interface WidgetAction extends WidgetTarget {
  readonly id: string;
  readonly type: 'widget-action';
  /** Absent means show. */
  readonly widgetOperation?: string;
}

export interface SetStyleAction extends ScreenWidgetTarget {
  readonly id: string;
  readonly type: 'set-style';
  readonly valueChanges?: readonly ValueChange[];
  readonly styleChanges?: readonly StyleChange[];
  readonly generalChanges?: readonly GeneralChange[];
  readonly animation?: ActionAnimation;
}

export interface PlayAnimationAction extends ScreenWidgetTarget {
  readonly id: string;
  readonly type: 'play-animation';
  readonly animation?: ActionAnimation;
}

/** Calls an operation that the target's component exposes. */
export interface ComponentAction extends ScreenWidgetTarget {
  readonly id: string;
  readonly type: 'component-action';
  readonly componentActionId?: string;
  readonly componentActionName?: string;
}

export type ContentProperty = 'text' | 'value' | 'image' | 'selected';

export interface ValueChange {
  readonly property: ContentProperty;
  readonly value: string | number;
}

export interface GeneralChange {
  readonly property: GeneralProperty;
  readonly value: string | number;
}

export type GeneralProperty = (typeof generalChangeProps)[number]['key'];

/** `move` animates x, `zoom` the transform zoom. */
export interface ActionAnimation {
  readonly move?: AnimationTrack;
  readonly zoom?: AnimationTrack;
}

export interface AnimationTrack {
  readonly enabled?: boolean;
  readonly from?: number;
  readonly to?: number;
  readonly timeMs?: number;
  readonly delayMs?: number;
  readonly easing?: AnimationEasing;
  readonly playbackTimeMs?: number;
  readonly playbackDelayMs?: number;
  /** 0 means endless. */
  readonly repeatCount?: number;
  readonly repeatDelayMs?: number;
  readonly startCbName?: string;
  readonly readyCbName?: string;
  readonly deleteCbName?: string;
}

export type AnimationEasing =
  'linear' | 'ease_in' | 'ease_out' | 'ease_in_out' | 'overshoot' | 'bounce' | 'step';
