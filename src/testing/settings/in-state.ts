import type { Setting } from './setting.ts';

/** Brings a part of a widget into a state, on the canvas and on the device. */
export function inState(
  type: string,
  part: string,
  state: string,
): Omit<Setting, 'name' | 'changes'> | undefined {
  const isList = type === 'lv_dropdown' && ['list', 'selected', 'scrollbar'].includes(part);
  const isPlain = state === 'default';
  // The canvas shows the state of an item, for which the samples of widgets have one.
  if (!isPlain && type === 'lv_menu') return undefined;
  return {
    view: { ...(!isPlain && { state }), ...((isList || !isPlain) && { part }) },
    ...(isList && { roomBelow: 120 }),
    code: isList || !isPlain ? stateCode(type, part, isList, state) : undefined,
  };
}

/** Where a state of the whole widget wouldn't reach the part. */
function stateCode(type: string, part: string, isList: boolean, state: string): string | undefined {
  const flag = `LV_STATE_${state.toUpperCase()}`;
  if (isList) return `lv_dropdown_open(it); lv_obj_add_state(lv_dropdown_get_list(it), ${flag});`;
  switch (`${type}:${part}`) {
    case 'lv_btnmatrix:items':
    case 'lv_keyboard:items':
      return itemCode('it', state);
    case 'lv_calendar:items':
      return itemCode('lv_calendar_get_btnmatrix(it)', state);
    case 'lv_list:item_btn':
      return `lv_obj_add_state(lv_obj_get_child(it, 1), ${flag});`;
    case 'lv_spinbox:button':
      return `lv_obj_t *minus = lv_obj_get_child(lv_obj_get_parent(it), lv_obj_get_index(it) + 1);
              lv_obj_add_state(minus, ${flag});`;
    default:
      return undefined;
  }
}

/** All items may be checked or disabled, but only one is touched. */
function itemCode(matrix: string, state: string): string {
  const name = state.toUpperCase();
  return state === 'checked' || state === 'disabled'
    ? `lv_btnmatrix_set_btn_ctrl_all(${matrix}, LV_BTNMATRIX_CTRL_${name});`
    : `lv_btnmatrix_set_selected_btn(${matrix}, 1); lv_obj_add_state(${matrix}, LV_STATE_${name});`;
}
