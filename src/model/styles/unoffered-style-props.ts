/*
 * Defines the style properties that are left out of the editor, in two lists that are built once,
 * when the module loads. Both come from defsOf, which gives all keys of one text the same value
 * type and the same limits, so a key with other limits needs a call of its own.
 */
import type { StylePropDef, StyleValueType } from './style-groups.ts';

// What LVGL has and the editor doesn't offer. Who writes a project file by hand can set it.

export const unofferedStyleProps: readonly StylePropDef[] = [
  ...defsOf('INT', 'size pad_all pad_hor pad_ver pad_gap'),
  ...defsOf(
    'INT',
    'grid_cell_column_pos grid_cell_column_span grid_cell_row_pos grid_cell_row_span',
  ),
  ...defsOf('INT', 'flex_grow', { min: 0, max: 255 }),
  ...defsOf('ENUM', 'layout flex_flow flex_main_place flex_cross_place flex_track_place'),
  ...defsOf('ENUM', 'grid_column_align grid_row_align grid_cell_x_align grid_cell_y_align'),
  ...defsOf('TEXT', 'bg_img_fill_mode grid_column_dsc_array grid_row_dsc_array'),
];

/** Under LVGL 9's own names: LVGL 8 has none of them. */
export const lvgl9StyleProps: readonly StylePropDef[] = [
  ...defsOf('INT', 'margin_all margin_hor margin_ver'),
  ...defsOf('INT', 'margin_top margin_bottom margin_left margin_right'),
  ...defsOf('INT', 'pad_radial radial_offset translate_radial transform_skew_x transform_skew_y'),
  ...defsOf('INT', 'transform_scale_x transform_scale_y', { min: 1 }),
  ...defsOf('INT', 'text_outline_stroke_width blur_radius drop_shadow_radius', {
    min: 0,
    max: 250,
  }),
  ...defsOf('INT', 'drop_shadow_offset_x drop_shadow_offset_y'),
  ...defsOf('INT', 'rotary_sensitivity', { min: 0 }),
  ...defsOf('OPA', 'bg_main_opa bg_grad_opa text_outline_stroke_opa drop_shadow_opa recolor_opa'),
  ...defsOf('COLOR', 'text_outline_stroke_color drop_shadow_color recolor'),
  ...defsOf('BOOL', 'blur_backdrop'),
  ...defsOf('ENUM', 'text_leading_trim blur_quality drop_shadow_quality'),
  ...defsOf('TEXT', 'image_colorkey bitmap_mask_src'),
];

/**
 * Has to stay a function declaration: the lists above call it while the module loads, when a const
 * down here would not be set yet.
 */
function defsOf(
  valueType: StyleValueType,
  keys: string,
  limits?: Pick<StylePropDef, 'min' | 'max'>,
): readonly StylePropDef[] {
  // Exactly one blank parts the keys; a second one would make an empty key. Without limits the
  // spread adds nothing.
  return keys.split(' ').map((key) => ({ key, valueType, ...limits }));
}
