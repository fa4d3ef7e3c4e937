import type { EventQueries } from '../lvgl/event-queries.ts';
import { type EventSource, gestureDirections } from './event-codes.ts';

// LVGL sends one code for several events of the designer. What is C here stands in a callback whose
// event is called "e"; the object is the one that raised it.

/** Tells an event from the others with its code. Absent when the code is enough. */
export function codeCondition(
  { logicalCode, eventCode, buttonIndex }: EventSource,
  object: string,
  { gestureDirection, messageBoxButtonCode, isAnyButtonOfMessageBox }: EventQueries,
): string | undefined {
  const direction = gestureDirections.get(logicalCode);
  if (direction) return `${gestureDirection} == ${direction}`;
  // Pressing a checked object changes its state as well.
  const isChecked = `lv_obj_has_state(${object}, LV_STATE_CHECKED)`;
  const wasChecked = '(lv_event_get_prev_state(e) & LV_STATE_CHECKED)';
  if (logicalCode === 'LV_EVENT_CHECKED') return `${isChecked} && !${wasChecked}`;
  if (logicalCode === 'LV_EVENT_UNCHECKED') return `!${isChecked} && ${wasChecked}`;
  const isButtonChosen =
    logicalCode === 'LV_EVENT_VALUE_CHANGED' && eventCode === messageBoxButtonCode;
  return isButtonChosen && buttonIndex === undefined
    ? isAnyButtonOfMessageBox?.(object)
    : undefined;
}

/** Tells one button or item of a widget from the others. Absent when the type has none. */
export function subItemCondition(
  widgetType: string,
  buttonIndex: number,
  object: string,
  { target, isButtonOfMatrix, isButtonOfMessageBox }: EventQueries,
): string | undefined {
  // Compilers warn of a comparison with what 16 bits can't hold.
  const index = buttonIndex >= 0 ? Math.min(Math.round(buttonIndex), beyondAll) : beyondAll;
  switch (widgetType) {
    case 'lv_btnmatrix':
      return isButtonOfMatrix(object, index);
    case 'lv_dropdown':
    case 'lv_roller':
      return `${widgetType}_get_selected(${object}) == ${index}`;
    case 'lv_msgbox':
      return isButtonOfMessageBox(object, index);
    case 'lv_list':
      return `lv_obj_get_index(${target}) == ${index}`;
    case 'lv_win':
      // The title comes first.
      return `lv_obj_get_index(${target}) == ${index + 1}`;
    case 'lv_switch':
    case 'lv_checkbox':
    case 'lv_btn':
    case 'lv_imgbtn':
      // The designer calls these two states the items 0 and 1.
      return `${index === 0 ? '' : '!'}lv_obj_has_state(${object}, LV_STATE_CHECKED)`;
    default:
      return undefined;
  }
}

/** An index that no list reaches. */
const beyondAll = 0x7ffe;
