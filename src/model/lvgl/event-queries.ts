/** How generated code asks LVGL about an event, as C. The event is called "e". */
export interface EventQueries {
  /** The object that the event began at. */
  readonly target: string;
  readonly gestureDirection: string;
  readonly isButtonOfMatrix: (matrix: string, index: number) => string;
  readonly isButtonOfMessageBox: (messageBox: string, index: number) => string;
  /** What arrives at a message box when one of its buttons is chosen. */
  readonly messageBoxButtonCode: string;
  /** Tells that from the other events with the same code. Absent when there are none. */
  readonly isAnyButtonOfMessageBox?: (messageBox: string) => string;
}

export const lvgl8EventQueries: EventQueries = {
  target: 'lv_event_get_target(e)',
  gestureDirection: 'lv_indev_get_gesture_dir(lv_indev_get_act())',
  isButtonOfMatrix: (matrix, index) => `lv_btnmatrix_get_selected_btn(${matrix}) == ${index}`,
  // Without buttons there is nobody to ask.
  isButtonOfMessageBox: (box, index) =>
    `lv_msgbox_get_btns(${box}) && lv_msgbox_get_active_btn(${box}) == ${index}`,
  messageBoxButtonCode: 'LV_EVENT_VALUE_CHANGED',
};

const lvgl9Target = 'lv_event_get_target_obj(e)';

const isInFooter = (box: string) =>
  `lv_obj_get_parent(${lvgl9Target}) == lv_msgbox_get_footer(${box})`;

export const lvgl9EventQueries: EventQueries = {
  target: lvgl9Target,
  gestureDirection: 'lv_indev_get_gesture_dir(lv_indev_active())',
  isButtonOfMatrix: (matrix, index) => `lv_buttonmatrix_get_selected_button(${matrix}) == ${index}`,
  // They are objects of their own, which are clicked and have no value.
  isButtonOfMessageBox: (box, index) =>
    `${isInFooter(box)} && lv_obj_get_index(${lvgl9Target}) == ${index}`,
  messageBoxButtonCode: 'LV_EVENT_CLICKED',
  isAnyButtonOfMessageBox: isInFooter,
};
