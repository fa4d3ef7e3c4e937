import { ownValue } from '../../../base/own-value.ts';
import { findComponentById } from '../../../model/components/component-def.ts';
import { resolveComponentAction } from '../../../model/components/component-interface.ts';
import {
  type ActionOf,
  type EventAction,
  type EventActionType,
  screenJumpSettings,
  widgetOperationOf,
} from '../../../model/events/event-action.ts';
import { escapeCComment, toCDataLiteral } from '../c/c-text.ts';
import { emitStyleChanges } from '../styles/emit-style-changes.ts';
import { emitTimerControl } from '../timers/timer-control.ts';
import { emitLedStyles } from '../widgets/lv_led.ts';
import { toDuration } from '../widgets/whole-numbers.ts';
import type { ActionContext } from './action-context.ts';
import {
  type ActionTarget,
  findTarget,
  innerTarget,
  onTarget,
  targetNotFound,
} from './action-targets.ts';
import { emitAnimations } from './animations.ts';
import { emitCallFunction } from './call-functions.ts';
import { emitValueChanges } from './content-changes.ts';
import { emitGeneralChanges } from './general-changes.ts';
import { emitSwitchLanguage } from './switch-language.ts';
import { emitWidgetOperation } from './widget-operations.ts';

/** The statements of one callback. */
export function emitActions(
  actions: readonly EventAction[],
  callback: Omit<ActionContext, 'nextAnimation'>,
): string[] {
  let animations = 0;
  const context = { ...callback, nextAnimation: () => animations++ };
  return actions.flatMap((action) => {
    // Files may hold types that nobody knows.
    const emit = ownValue(
      emitters as Readonly<Record<string, ActionEmitter<EventAction>>>,
      action.type,
    );
    return emit?.(action, context) ?? [];
  });
}

type ActionEmitter<Action> = (action: Action, context: ActionContext) => string[];

type ActionEmitters = {
  readonly [Type in EventActionType]: ActionEmitter<ActionOf<Type>>;
};

const emitters: ActionEmitters = {
  'call-function': emitCallFunction,
  'component-action': emitComponentAction,
  'custom-code': emitCustomCode,
  'play-animation': emitPlayAnimation,
  'screen-jump': emitScreenJump,
  'set-style': emitSetStyle,
  'switch-language': emitSwitchLanguage,
  'timer-control': emitTimerControl,
  'widget-action': emitWidgetAction,
};

function emitCustomCode({ customCode = '' }: ActionOf<'custom-code'>): string[] {
  const code = customCode.trim();
  // A backslash at its end, as in a comment about "C:\", would take the next line of C with it.
  return code ? [...code.split(/\r?\n/), ...(code.endsWith('\\') ? [''] : [])] : [];
}

function emitScreenJump(action: ActionOf<'screen-jump'>, { build }: ActionContext): string[] {
  const { targetScreenId } = action;
  const { screenAnimType, screenAnimDurationMs, screenAnimDelayMs, screenAutoDelete } =
    screenJumpSettings(action);
  if (!targetScreenId) return [];
  const screen = build.created.screens.find(({ id }) => id === targetScreenId);
  if (!screen) return [`/* TODO: target screen not found (${escapeCComment(targetScreenId)}) */`];
  const { lv } = build.target;
  const values = [
    toCDataLiteral(screen.name),
    lv(`LV_SCR_LOAD_ANIM_${screenAnimType.toUpperCase()}`),
    toDuration(screenAnimDurationMs),
    toDuration(screenAnimDelayMs),
    screenAutoDelete ? 'true' : 'false',
  ];
  // LVGL itself would delete the old screen at once, under the actions and events that follow.
  // Those may reach into the new one.
  return [`ui_ensure_${screen.name}();`, `kz54_load_screen(${values.join(', ')});`];
}

function emitWidgetAction(action: ActionOf<'widget-action'>, context: ActionContext): string[] {
  const { targetWidgetId } = action;
  if (!targetWidgetId) return [];
  const target = findTarget(targetWidgetId, context);
  if (!target) return [targetNotFound(targetWidgetId)];
  return onTarget(
    target,
    emitWidgetOperation(widgetOperationOf(action), target, context.build),
    context,
  );
}

/** Has a widget inside a component instance do what the component offers. */
function emitComponentAction(
  action: ActionOf<'component-action'>,
  context: ActionContext,
): string[] {
  const { targetWidgetId, componentActionId = '' } = action;
  if (!targetWidgetId) return [];
  const instance = findTarget(targetWidgetId, context);
  if (!instance) return [targetNotFound(targetWidgetId)];
  const { build } = context;
  const component = findComponentById(build.created.components, instance.widget?.componentId);
  const offered = resolveComponentAction(component, componentActionId);
  if (!offered) {
    return [`/* TODO: component action not found (${escapeCComment(componentActionId)}) */`];
  }
  const target = innerTarget(instance, offered.widget);
  return onTarget(target, emitWidgetOperation(offered.action.operation, target, build), context);
}

function emitSetStyle(action: ActionOf<'set-style'>, context: ActionContext): string[] {
  const { valueChanges = [], generalChanges = [], styleChanges = [], animation = {} } = action;
  const { build } = context;
  return withStyledTarget(action, context, (target) => [
    ...emitValueChanges(valueChanges, target, build),
    ...emitGeneralChanges(generalChanges, target, build),
    ...(build.target.traits.leavesTraces &&
    styleChanges.some(({ property }) => isTransform(property))
      ? [`lv_obj_invalidate(${target.object});`]
      : []),
    ...(target.type === 'lv_led'
      ? emitLedStyles(styleChanges, target.object, build)
      : emitStyleChanges(styleChanges, target.object, build)),
    ...emitAnimations(animation, target, context),
  ]);
}

function isTransform(property: string): boolean {
  return /^transform_(zoom|angle|pivot_[xy])$/.test(property);
}

function emitPlayAnimation(action: ActionOf<'play-animation'>, context: ActionContext): string[] {
  const { animation = {} } = action;
  return withStyledTarget(action, context, (target) => emitAnimations(animation, target, context));
}

/**
 * Lines for the widget that an action styles or moves: without a target, the one whose event it is.
 */
function withStyledTarget(
  { targetWidgetId }: ActionOf<'set-style' | 'play-animation'>,
  context: ActionContext,
  emit: (target: ActionTarget) => string[],
): string[] {
  const target = targetWidgetId ? findTarget(targetWidgetId, context) : context.self;
  if (target) return onTarget(target, emit(target), context);
  return targetWidgetId && context.self
    ? [targetNotFound(targetWidgetId)]
    : ['/* TODO: choose a target widget; a global timer has no owning widget */'];
}
