import type { StyleChange } from './style-change.ts';

// What the device preview can set while it runs, by LVGL 8's names.

export const liveColorProps: readonly string[] = [
  'bg_color',
  'bg_grad_color',
  'bg_img_recolor',
  'border_color',
  'text_color',
  'shadow_color',
  'line_color',
  'img_recolor',
  'arc_color',
  'outline_color',
];

export const liveNumberProps: readonly string[] = [
  'border_width',
  'shadow_width',
  'shadow_ofs_x',
  'shadow_ofs_y',
  'shadow_spread',
  'radius',
  'pad_top',
  'pad_bottom',
  'pad_left',
  'pad_right',
  'pad_row',
  'pad_column',
  'text_letter_space',
  'text_line_space',
  'line_width',
  'arc_width',
  'line_dash_width',
  'line_dash_gap',
  'bg_main_stop',
  'bg_grad_stop',
  'outline_width',
  'outline_pad',
  'transform_width',
  'transform_height',
  'translate_x',
  'translate_y',
  'transform_zoom',
  'transform_angle',
  'transform_pivot_x',
  'transform_pivot_y',
  'width',
  'min_width',
  'max_width',
  'height',
  'min_height',
  'max_height',
  'x',
  'y',
  'anim_time',
  'anim_speed',
  'bg_opa',
  'bg_img_opa',
  'bg_img_recolor_opa',
  'border_opa',
  'text_opa',
  'shadow_opa',
  'opa',
  'line_opa',
  'img_opa',
  'img_recolor_opa',
  'arc_opa',
  'outline_opa',
  'opa_layered',
  'color_filter_opa',
  'line_rounded',
  'arc_rounded',
  'bg_img_tiled',
  'border_post',
  'clip_corner',
  'bg_grad_dir',
  'border_side',
  'text_align',
  'bg_dither_mode',
  'text_decor',
  'align',
  'blend_mode',
  'base_dir',
];

/** Numbers that came with LVGL 9. */
export const lvgl9LiveNumberProps: readonly string[] = ['length'];

/** 0xRRGGBB or a plain number, as the property wants it. */
export type LiveStyleValue = { readonly color: number } | { readonly num: number };

/**
 * The value that a running preview can take over. None for one that only shows when the preview is
 * built anew, such as "CENTER".
 */
export function liveStyleValue({
  property,
  value,
}: Pick<StyleChange, 'property' | 'value'>): LiveStyleValue | undefined {
  if (liveColorProps.includes(property)) {
    const digits = /^#?([\da-f]{3}|[\da-f]{6})$/i.exec(String(value))?.[1];
    if (typeof value !== 'string' || !digits) return undefined;
    return { color: parseInt(digits.length === 3 ? digits.replace(/./g, '$&$&') : digits, 16) };
  }
  if (![...liveNumberProps, ...lvgl9LiveNumberProps].includes(property)) return undefined;
  const num = typeof value === 'string' && !value.trim() ? NaN : Number(value);
  return Number.isFinite(num) ? { num } : undefined;
}
