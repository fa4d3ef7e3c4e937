/*
 * Builds one set of reserved type names for each of the two LVGL profiles. The words stand in
 * three text lists: one that both profiles share, and one for each profile alone. `namesIn` joins
 * the shared list to that of a profile, cuts the text at whitespace and puts the common prefix
 * back in front of each word. Both sets are made once, when the module loads, so the three lists
 * have to be declared above `lvglNames`. A lookup compares whole names with their case: `lv_list`
 * is in both sets, but `list` and `lv_list_create` are in neither.
 */
import type { LvglProfileId } from '../lvgl/versions.ts';

// Without the "lv_" that all of them begin with.

const inBoth = `
  align anim anim_custom anim_custom_exec_cb anim_deleted_cb anim_enable anim_exec_xcb
  anim_get_value_cb anim_path_cb anim_ready_cb anim_set anim_start_cb anim_timeline animimg
  animimg_part arc arc_mode arclabel area async_cb bar bar_mode barcode base_dir blend_mode
  border_side btn btnmatrix btnmatrix_ctrl button buttonmatrix calendar calendar_date
  calendar_header_arrow calendar_header_dropdown canvas chart chart_axis chart_cursor chart_series
  chart_type chart_update_mode checkbox color color1 color16 color16a color32 color8
  color_filter_cb color_filter_dsc color_hsv colorwheel coord cover_check_info cover_res dir disp
  disp_rot display draw_arc_dsc draw_label_dsc draw_label_hint draw_layer draw_line_dsc draw_mask
  draw_rect_dsc dropdown dropdown_list event event_cb event_code flex_align flex_flow font
  font_fmt_txt_bitmap_format font_fmt_txt_cmap font_fmt_txt_cmap_type font_fmt_txt_dsc
  font_fmt_txt_glyph_dsc font_fmt_txt_kern_classes font_fmt_txt_kern_pair font_glyph_dsc
  font_subpx fpoint fragment fs_dir fs_drv fs_file fs_file_cache fs_mode fs_res fs_whence gif grad
  grad_dir grad_dsc gradient_stop grid_align group group_edge_cb group_focus_cb
  group_refocus_policy hit_test_info image imagebutton img img_dsc imgbtn indev indev_data
  indev_state indev_type intptr key keyboard keyboard_mode label label_long_mode layer layer_type
  layout layout_update_cb led line list ll ll_node log_level matrix mem_monitor menu menu_cont
  menu_history menu_load_page_event_data menu_mode_header menu_page menu_section menu_separator
  meter msgbox obj obj_class obj_class_editable obj_class_event_cb obj_class_group_def obj_flag
  obj_tree_walk_cb obj_tree_walk_res observer opa palette part point qrcode res result roller
  roller_mode scale scr_load_anim scroll_snap scrollbar_mode slider slider_mode span span_mode
  span_overflow spangroup spinbox spinner sqrt_res state style style_const_prop style_prop
  style_res style_selector style_transition_dsc style_value subject switch table table_cell
  table_cell_ctrl tabview text_align text_decor text_flag textarea theme theme_apply_cb
  theme_default tick tileview tileview_tile timer timer_cb uintptr vaformat win
`;

/**
 * Joined to `inBoth` for `v8` alone: `lv_meter_scale` is in that set and missing from the one for
 * `v9`. A word that belongs to both profiles has to go into `inBoth`, because from here it would
 * reserve nothing under `v9`. The reverse holds too: a word wrongly put into `inBoth` takes a
 * usable name away from screens of the other profile.
 */
const inLvgl8 = `
  arc_draw_part_type bar_draw_part_type btnmatrix_btn_draw_cb btnmatrix_draw_part_type
  chart_draw_part_type chart_tick_dsc checkbox_draw_part_type color_int colorwheel_mode
  disp_draw_buf disp_drv dither_mode draw_ctx draw_img_dsc draw_layer_ctx draw_layer_flags
  draw_mask_angle_param draw_mask_fade_param draw_mask_line_param draw_mask_line_side
  draw_mask_map_param draw_mask_polygon_param draw_mask_radius_param draw_mask_res draw_mask_type
  draw_mask_xcb font_fmt_txt_glyph_cache grad_color gradient img_cf img_decoder
  img_decoder_close_f img_decoder_dsc img_decoder_info_f img_decoder_open_f
  img_decoder_read_line_f img_header img_size_mode img_src imgbtn_state indev_drv layout_dsc
  led_draw_part_type mem_buf mem_buf_arr menu_mode_root_back_btn meter_draw_part_type
  meter_indicator meter_indicator_type meter_scale obj_draw_part_dsc obj_draw_part_type
  slider_draw_part_type table_draw_part_type text_cmd_state
`;

/**
 * The counterpart for `v9`, so `lv_gltf` is in that set only. A word may begin with a digit, as
 * `3dtexture` does, since the prefix comes before it and the set then holds `lv_3dtexture`. No
 * remark can be written between the backticks of these lists, because each piece of text between
 * two spaces becomes a reserved name.
 */
const inLvgl9 = `
  3dtexture anim_bezier3_para anim_completed_cb anim_timeline_dsc arclabel_dir arclabel_overflow
  arclabel_text_align bar_anim bar_orientation binfont binfont_font_src blur_quality
  builtin_font_src buttonmatrix_button_draw_cb buttonmatrix_ctrl color_format delay_cb delete_cb
  delete_dsc disp_render disp_rotation display_flush_cb display_flush_wait_cb display_render_mode
  display_rotation display_sync_cb display_sync_wait_cb draw_blur_dsc draw_border_dsc
  draw_box_shadow_dsc draw_buf draw_buf_align_cb draw_buf_cache_operation_cb draw_buf_copy_cb
  draw_buf_free_cb draw_buf_handlers draw_buf_malloc_cb draw_buf_width_to_stride_cb draw_dsc_base
  draw_fill_dsc draw_glyph_cb draw_glyph_dsc draw_image_dsc draw_image_sup draw_letter_dsc
  draw_mask_rect_dsc draw_sw_blend_dsc draw_sw_blend_fill_dsc draw_sw_blend_image_dsc
  draw_sw_mask_angle_param draw_sw_mask_common_dsc draw_sw_mask_fade_param draw_sw_mask_line_param
  draw_sw_mask_map_param draw_sw_mask_radius_param draw_sw_unit draw_task draw_task_state
  draw_task_type draw_triangle_dsc draw_unit draw_vector_dsc event_dsc event_list ffmpeg_player
  file_explorer font_class font_glyph_format font_info font_kerning font_manager fragment_class
  fragment_managed_states freetype_outline_event_param freetype_outline_vector fs_path_ex
  glfw_texture glfw_window gltf gltf_environment gltf_ibl_sampler gltf_model gltf_model_node
  grad_extend grad_stop image_align image_cache_data image_colorkey image_compress image_decoder
  image_decoder_args image_decoder_close_f image_decoder_custom_draw image_decoder_dsc
  image_decoder_get_area_cb image_decoder_info_f image_decoder_open_f image_dsc image_flags
  image_header image_header_cache_data image_src imagebutton_src_info imagebutton_state ime_pinyin
  indev_gesture_type indev_key_remap_cb indev_mode indev_read_cb layout_callbacks
  layout_get_min_size_cb libinput libinput_event mem_pool menu_mode_root_back_button monkey_config
  obj_class_theme_inheritable obj_point_transform_flag obj_style obj_style_transition_dsc
  observer_cb opengles_window opengles_window_texture point_precise profiler_builtin_config
  prop_id rlottie scale_mode scale_section screen_create_cb screen_load_anim slider_orientation
  span_coords style_state_cmp subject_increment_dsc subject_type subject_value switch_orientation
  text_leading_trim theme_mono theme_simple tick_get_cb timer_handler_resume_cb tree_class
  tree_node value_precise vector_fill_dsc vector_gradient vector_path vector_path_ctx
  vector_stroke_dsc xkb yuv_buf yuv_plane
`;

/**
 * What a screen can't be called: its struct would have the name of a type of LVGL, or one of its
 * functions that of another, such as lv_list_create.
 */
export const lvglNames: Readonly<Record<LvglProfileId, ReadonlySet<string>>> = {
  v8: namesIn(inBoth, inLvgl8),
  v9: namesIn(inBoth, inLvgl9),
};

/**
 * Has to stay a function declaration, or move up: `lvglNames` calls it while the module is still
 * loading, above this place. A declaration is hoisted and can be called there, whereas a `const`
 * with an arrow function would throw a ReferenceError at import.
 */
function namesIn(...lists: readonly string[]): ReadonlySet<string> {
  // Each list begins and ends with a line break. Those at the seam of two lists merge with the
  // joining space into one separator, but those at the outer ends need `trim`. Without it the
  // split would yield an empty word first and last, and the bare `lv_` would become a reserved
  // name.
  const words = lists.join(' ').trim().split(/\s+/);
  // The `Set` drops repeated words, so a name that stands in two joined lists does no harm. The
  // order of the words has no effect on a lookup either.
  return new Set(words.map((word) => `lv_${word}`));
}
