/*
 * Turns a list of property changes into C lines that act on one object, keeping the order of the
 * list. Each change is handled on its own, and showing or hiding is passed on to the widget
 * operations. Once all changes are written, a spinbox that was resized or moved gets lines for its
 * buttons too.
 */
import type { GeneralChange } from '../../../model/events/event-action.ts';
import type { BuildContext } from '../build-context.ts';
import { isLvglConstant } from '../c/lvgl-constants.ts';
import { objectFlags } from '../c/object-flags.ts';
import { emitButtonLabelSize } from '../widgets/lv_btn.ts';
import { emitSpinboxButtonsAnew } from '../widgets/lv_spinbox.ts';
import { toPixels } from '../widgets/whole-numbers.ts';
import type { ActionTarget } from './action-targets.ts';
import { emitWidgetOperation } from './widget-operations.ts';

/** Changes what all objects have: flags, states, size and place. */
export function emitGeneralChanges(
  changes: readonly GeneralChange[],
  target: ActionTarget,
  build: BuildContext,
): string[] {
  const { object, widget } = target;
  const isMoved = changes.some(({ property }) => placeProperties.includes(property));
  // The buttons come last and once, however many changes moved the spinbox, so that their lines
  // run after its new size and place are set.
  return [
    ...changes.flatMap((change) => emitGeneralChange(change, target, build)),
    ...(widget && isMoved ? emitSpinboxButtonsAnew(widget, object) : []),
  ];
}

const placeProperties = ['width', 'height', 'position'];

function emitGeneralChange(
  { property, value }: GeneralChange,
  target: ActionTarget,
  build: BuildContext,
): string[] {
  const { object, widget } = target;
  const { lv, flags } = build.target;
  // Flags, states and positions hold lists: `checked, disabled` becomes two words, and a plain
  // number becomes one.
  const words = String(value)
    .split(',')
    .map((word) => word.trim());
  switch (property) {
    case 'visible':
      // Any value but `hide` shows the object.
      return emitWidgetOperation(value === 'hide' ? 'hide' : 'show', target, build);
    case 'add_flag':
    case 'clear_flag':
      return flags.set(object, objectFlags(words, build), property === 'add_flag');
    case 'add_state':
    case 'clear_state': {
      // `default` stands for no state, so it is dropped, as are names that aren't LVGL constants
      // for this build. If nothing is left, no call is written, since it would lack its argument.
      const states = words
        .filter((word) => word !== 'default')
        .map((word) => `LV_STATE_${word.toUpperCase()}`)
        .filter((name) => isLvglConstant(name, build));
      const setState = property === 'add_state' ? 'lv_obj_add_state' : lv('lv_obj_clear_state');
      return states.length > 0 ? [`${setState}(${object}, ${states.join(' | ')});`] : [];
    }
    case 'width':
    case 'height': {
      const pixels = toPixels(value, build);
      return [
        `lv_obj_set_${property}(${object}, ${pixels});`,
        ...emitButtonLabelSize(widget, object, property, pixels, build),
      ];
    }
    case 'position': {
      // `10, 20` gives x 10 and y 20; a lone `10` leaves y undefined, which is written as 0.
      const [x, y] = words.map((word) => toPixels(word, build));
      return [`lv_obj_set_x(${object}, ${x});`, `lv_obj_set_y(${object}, ${y ?? 0});`];
    }
    default:
      return [];
  }
}
