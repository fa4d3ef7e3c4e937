import { type ActionFields, type AnimationTrack, type EventAction } from './event-action.ts';

/** What an action can animate, in the order in which it is shown. */
export const animationAxes = ['move', 'zoom'] as const;
export type AnimationAxis = (typeof animationAxes)[number];

/** LVGL crashes when it draws an image at 0. */
export const leastZoom = 1;

const defaultAnimation = {
  enabled: false,
  to: 0,
  easing: 'linear',
  timeMs: 1000,
  delayMs: 0,
  playbackTimeMs: 0,
  playbackDelayMs: 0,
  repeatCount: 1,
  repeatDelayMs: 0,
} as const satisfies AnimationTrack;

export const defaultAnimations: Readonly<Record<AnimationAxis, AnimationTrack>> = {
  move: defaultAnimation,
  zoom: { ...defaultAnimation, from: 256, to: 256 },
};

export interface AnimationRow {
  readonly track: AnimationTrack;
  /** Another action of the event animates the same. */
  readonly isLocked: boolean;
}

export function readAnimationRow(
  action: EventAction,
  siblings: readonly EventAction[],
  axis: AnimationAxis,
): AnimationRow {
  const { animation, targetWidgetId }: ActionFields = action;
  const own = animation?.[axis];
  const other = siblings.find(
    (sibling) =>
      sibling.type === 'play-animation' &&
      sibling.id !== action.id &&
      sibling.targetWidgetId === targetWidgetId &&
      sibling.animation?.[axis]?.enabled,
  );
  const lock = own?.enabled ? undefined : (other as ActionFields | undefined)?.animation?.[axis];
  return { track: lock ?? own ?? defaultAnimations[axis], isLocked: lock !== undefined };
}
