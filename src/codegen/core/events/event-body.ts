import type { EventBinding } from '../../../model/events/event-binding.ts';
import { boundKeyboardId } from '../../../model/events/keyboard-binding.ts';
import { profileEventQueries } from '../../../model/lvgl/profiles.ts';
import { codeCondition, subItemCondition } from '../../../model/object-ids/event-conditions.ts';
import type { RaisedEvent } from '../../../model/object-ids/raised-event.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { block } from '../c/c-lines.ts';
import { findTarget, widgetTarget } from './action-targets.ts';
import { emitActions } from './emit-action.ts';
import { withGuards } from './event-guards.ts';

interface EventPlace {
  readonly build: BuildContext;
  readonly scope: string;
  /** The widget that has the event. For a trigger that is the component instance. */
  readonly widget: WidgetNode;
}

/** The actions of an event, inside a test when LVGL sends other events with the same code. */
export function emitEventBody(
  binding: EventBinding,
  event: RaisedEvent,
  { build, scope, widget }: EventPlace,
): readonly string[] {
  const { object, source } = event;
  const { widgetType, varName, objSuffix } = object;
  const queries = profileEventQueries(build.version.id);
  const self = widgetTarget(widget);
  const actions = emitActions(binding.actions, { build, scope, self, event });
  const lines = [...actions, ...emitKeyboardOrder(binding, actions, build, scope)];

  const { buttonIndex, eventCode } = source;
  // The struct is cleared before its objects are deleted.
  const raiser =
    eventCode === 'LV_EVENT_DELETE'
      ? `${build.target.lv('lv_event_get_current_target')}(e)`
      : `scr->${varName}${objSuffix}`;
  const condition =
    (typeof buttonIndex === 'number' &&
      subItemCondition(widgetType, buttonIndex, raiser, queries)) ||
    codeCondition(source, raiser, queries);
  const body = condition && lines.length > 0 ? block(`if (${condition})`, lines) : lines;
  return withGuards(binding, event, body);
}

/** Puts a keyboard in front of its siblings while it is used. Newer projects have actions for it. */
function emitKeyboardOrder(
  binding: EventBinding,
  actions: readonly string[],
  build: BuildContext,
  scope: string,
): string[] {
  const keyboard = findTarget(boundKeyboardId(binding) ?? '', { build, scope });
  const isOrdered = actions.some((line) =>
    /lv_obj_move_(foreground|background|to_index)/.test(line),
  );
  if (!keyboard || keyboard.otherScreen || isOrdered) return [];
  const { object } = keyboard;
  const { moveToFront, moveToBack } = build.target.keyboard;
  return [binding.code === 'LV_EVENT_FOCUSED' ? moveToFront(object) : moveToBack(object)];
}
