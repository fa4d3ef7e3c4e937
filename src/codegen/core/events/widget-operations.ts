/*
 * Maps the name of an operation to the C lines that perform it on one object. Operations on flags
 * and states are written for whatever type the target has, while those on text, values, dropdowns
 * and animations check the type first and give no lines if it doesn't fit. Operations that need a
 * value from the user yield a C comment instead of a call.
 */
import type { BuildContext } from '../build-context.ts';
import { ifElse } from '../c/c-lines.ts';
import { animatedImageContext } from '../widgets/lv_animimg.ts';
import { spinboxButtons } from '../widgets/lv_spinbox.ts';
import type { ActionTarget } from './action-targets.ts';

/** What a widget action does; nothing when the type can't do it. */
export function emitWidgetOperation(
  operation: string,
  { object, type, widget }: ActionTarget,
  build: BuildContext,
): string[] {
  const { lv, flags } = build.target;
  // The buttons of a spinbox are objects of their own, so they have to be hidden, shown and
  // toggled along with it. The other operations touch the spinbox alone.
  const objects = [object, ...(widget ? spinboxButtons(widget, object) : [])];
  const setHidden = (isHidden: boolean) =>
    objects.flatMap((each) => flags.set(each, ['LV_OBJ_FLAG_HIDDEN'], isHidden));
  const addState = (state: string) => [`lv_obj_add_state(${object}, LV_STATE_${state});`];
  const clearState = (state: string) => [
    `${lv('lv_obj_clear_state')}(${object}, LV_STATE_${state});`,
  ];
  switch (operation) {
    case 'show':
      return setHidden(false);
    case 'hide':
      return setHidden(true);
    case 'toggle-hidden':
      return objects.flatMap(flags.toggleHidden);
    case 'enable':
      return clearState('DISABLED');
    case 'disable':
      return addState('DISABLED');
    case 'check':
      return addState('CHECKED');
    case 'uncheck':
      return clearState('CHECKED');
    case 'toggle-checked':
      // The state is tested in the generated C, because it is known only at run time.
      return ifElse(
        `lv_obj_has_state(${object}, LV_STATE_CHECKED)`,
        clearState('CHECKED'),
        addState('CHECKED'),
      );
    case 'focus':
      return [`lv_group_focus_obj(${object});`];
    case 'clear-focus':
      return clearState('FOCUSED');
    case 'scroll-to-view':
      return [`lv_obj_scroll_to_view(${object}, LV_ANIM_ON);`];
    case 'open':
      return type === 'lv_dropdown' ? [`lv_dropdown_open(${object});`] : [];
    case 'close':
      // A message box is hidden, not deleted, so its pointer stays valid and `show` can bring it
      // back.
      if (type === 'lv_msgbox') return setHidden(true);
      return type === 'lv_dropdown' ? [`lv_dropdown_close(${object});`] : [];
    case 'clear-text':
      // The type is also the prefix of its setter, as in `lv_label_set_text`, so a type may join
      // the list only if LVGL has such a function for it.
      return textTypes.includes(type) ? [`${type}_set_text(${object}, "");`] : [];
    case 'increment-value':
      return stepValue(object, type, 'increment', '+');
    case 'decrement-value':
      return stepValue(object, type, 'decrement', '-');
    case 'start-animation':
      if (type !== 'lv_animimg' || !widget) return [];
      // LVGL would take a picture from an empty list.
      return animatedImageContext(widget, build).resolvedFrames.length > 0
        ? [`lv_animimg_start(${object});`]
        : [`/* TODO: ${widget.varName} has no pictures to play */`];
    case 'stop-animation':
      // With NULL in place of a callback, LVGL removes all animations of the object, whatever they
      // animate.
      return [`${lv('lv_anim_del')}(${object}, NULL);`];
    default:
      // Known operations that lack a value leave a note in the C code; unknown names leave
      // nothing.
      return valueOperations.includes(operation)
        ? [
            `/* TODO: ${operation} requires an input value, ` +
              'no value editor available in the UI yet */',
          ]
        : [];
  }
}

const textTypes = ['lv_label', 'lv_textarea', 'lv_checkbox'];

const valueOperations = [
  'set-text',
  'append-text',
  'set-value',
  'set-selected',
  'set-src',
  'set-color',
  'set-brightness',
];

/**
 * A spinbox moves by its own step through LVGL's functions. The others read their value at run
 * time and set it one higher or lower: a slider at 41 goes to 42. Sliders and bars take an
 * animation argument, which the arc's setter doesn't have.
 */
function stepValue(object: string, type: string, verb: string, sign: string): string[] {
  const next = `${type}_get_value(${object}) ${sign} 1`;
  switch (type) {
    case 'lv_spinbox':
      return [`lv_spinbox_${verb}(${object});`];
    case 'lv_slider':
    case 'lv_bar':
      return [`${type}_set_value(${object}, ${next}, LV_ANIM_ON);`];
    case 'lv_arc':
      return [`lv_arc_set_value(${object}, ${next});`];
    default:
      return [];
  }
}
