import { lvgl9StyleProps } from '../styles/unoffered-style-props.ts';

const lvgl9Names: ReadonlyMap<string, string | undefined> = new Map([
  ['transform_zoom', 'transform_scale'],
  ['transform_angle', 'transform_rotation'],
  ['bg_img_src', 'bg_image_src'],
  ['bg_img_opa', 'bg_image_opa'],
  ['bg_img_recolor', 'bg_image_recolor'],
  ['bg_img_recolor_opa', 'bg_image_recolor_opa'],
  ['bg_img_tiled', 'bg_image_tiled'],
  ['shadow_ofs_x', 'shadow_offset_x'],
  ['shadow_ofs_y', 'shadow_offset_y'],
  ['img_opa', 'image_opa'],
  ['img_recolor', 'image_recolor'],
  ['img_recolor_opa', 'image_recolor_opa'],
  ['arc_img_src', 'arc_image_src'],
  ['anim_time', 'anim_duration'],
  ['bg_dither_mode', undefined],
  ['anim_speed', undefined],
  ['prop_meta', undefined],
  ['size', undefined],
]);

/** LVGL 9's name for a style property that is stored under its LVGL 8 name; none if it is gone. */
export function renameStylePropV9(property: string): string | undefined {
  return lvgl9Names.has(property) ? lvgl9Names.get(property) : property;
}

export function renameStylePropV8(property: string): string | undefined {
  return notInLvgl8.has(property) ? undefined : property;
}

/** It has no scales, and so no length of their ticks. */
const notInLvgl8 = new Set(['length', ...lvgl9StyleProps.map(({ key }) => key)]);
