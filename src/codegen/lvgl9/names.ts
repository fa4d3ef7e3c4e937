import { renameStylePropV9 } from '../../model/lvgl/style-prop-names.ts';

/** What LVGL 9 calls a function, a constant or a file of LVGL 8. */
export function lvgl9Name(name: string): string {
  const known = names.get(name);
  if (known) return known;
  const [, setter, property = ''] = /^(lv_obj_set_style_)(\w+)$/.exec(name) ?? [];
  if (setter) return setter + (renameStylePropV9(property) ?? property);
  const group = groups.find(([start]) => name.startsWith(start));
  return group ? group[1] + name.slice(group[0].length) : name;
}

/** C for LVGL 8, as LVGL 9 takes it. Flags have setters of their own there. */
export function toLvgl9(text: string): string {
  return text
    .replace(flagCall, (_, verb: string, object: string, flag: string) =>
      setFlag(object, flag, verb === 'add'),
    )
    .replace(
      flagQuestion,
      (_, object: string, flag: string) => `lv_obj_is_${flag.toLowerCase()}(${object})`,
    )
    .replace(/\b(?:_?lv|LV)_\w+/g, lvgl9Name)
    .replace(/No clickable widgets (?:to register|on this screen)/g, noEvents);
}

const flagCall = /\blv_obj_(add|clear)_flag\((.+), LV_OBJ_FLAG_(\w+)\)/g;
const flagQuestion = /\blv_obj_has_flag\((\w+), LV_OBJ_FLAG_(\w+)\)/g;
const noEvents = 'No events registered on this screen';

export function setFlag(object: string, flag: string, isSet: boolean): string {
  const [, userFlag] = /^user_(\d)$/i.exec(flag) ?? [];
  return userFlag
    ? `lv_obj_set_user_flag(${object}, ${Number(userFlag) - 1}, ${isSet})`
    : `lv_obj_set_${flag.toLowerCase()}(${object}, ${isSet})`;
}

const names: ReadonlyMap<string, string> = new Map([
  ['_lv_ll_get_head', 'lv_ll_get_head'],
  ['_lv_ll_get_next', 'lv_ll_get_next'],
  ['_lv_ll_init', 'lv_ll_init'],
  ['_lv_ll_ins_head', 'lv_ll_ins_head'],
  ['lv_anim_del', 'lv_anim_delete'],
  ['lv_anim_set_playback_delay', 'lv_anim_set_reverse_delay'],
  ['lv_anim_set_playback_time', 'lv_anim_set_reverse_duration'],
  ['lv_anim_set_ready_cb', 'lv_anim_set_completed_cb'],
  ['lv_anim_set_time', 'lv_anim_set_duration'],
  ['lv_btn_class', 'lv_button_class'],
  ['lv_btn_create', 'lv_button_create'],
  ['lv_btnmatrix_set_btn_ctrl_all', 'lv_buttonmatrix_set_button_ctrl_all'],
  ['lv_btnmatrix_set_selected_btn', 'lv_buttonmatrix_set_selected_button'],
  ['lv_event_get_current_target', 'lv_event_get_current_target_obj'],
  ['lv_event_get_draw_ctx', 'lv_event_get_layer'],
  ['lv_event_get_target', 'lv_event_get_target_obj'],
  ['lv_event_send', 'lv_obj_send_event'],
  ['LV_IMG_DECLARE', 'LV_IMAGE_DECLARE'],
  ['LV_LABEL_LONG_DOT', 'LV_LABEL_LONG_MODE_DOTS'],
  ['lv_list_btn_class', 'lv_button_class'],
  ['lv_list_text_class', 'lv_label_class'],
  ['lv_menu_get_sidebar_header_back_btn', 'lv_menu_get_sidebar_header_back_button'],
  ['lv_obj_clear_state', 'lv_obj_remove_state'],
  ['lv_obj_del', 'lv_obj_delete'],
  ['lv_obj_get_child_cnt', 'lv_obj_get_child_count'],
  ['LV_PART_TICKS', 'LV_PART_ITEMS'],
  ['LV_RES_OK', 'LV_RESULT_OK'],
  ['lv_scr_act', 'lv_screen_active'],
  ['lv_slider_set_left_value', 'lv_slider_set_start_value'],
  ['lv_spangroup_refr_mode', 'lv_spangroup_refresh'],
  ['lv_table_set_col_cnt', 'lv_table_set_column_count'],
  ['lv_table_set_col_width', 'lv_table_set_column_width'],
  ['lv_table_set_row_cnt', 'lv_table_set_row_count'],
  ['lv_tabview_rename_tab', 'lv_tabview_set_tab_text'],
  ['lv_tabview_set_act', 'lv_tabview_set_active'],
  ['lv_timer_del', 'lv_timer_delete'],
  ['LV_USE_BTN', 'LV_USE_BUTTON'],
  ['src/lv_conf_internal.h', 'lvgl/config/lv_conf_internal.h'],
]);

/** Names that differ in how they begin. */
const groups: readonly (readonly [lvgl8: string, lvgl9: string])[] = [
  ['LV_BTNMATRIX_', 'LV_BUTTONMATRIX_'],
  ['lv_btnmatrix_', 'lv_buttonmatrix_'],
  ['LV_IMGBTN_', 'LV_IMAGEBUTTON_'],
  ['lv_imgbtn_', 'lv_imagebutton_'],
  ['lv_img_', 'lv_image_'],
  ['LV_LABEL_LONG_', 'LV_LABEL_LONG_MODE_'],
  ['LV_SCR_LOAD_', 'LV_SCREEN_LOAD_'],
  ['lv_scr_load', 'lv_screen_load'],
];
