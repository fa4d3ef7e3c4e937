import { resolveThemeStyle } from '../../../model/lvgl/theme-styles.ts';

/** The colours and measures of the theme, for what a preview draws on its own account. */
export const previewPalette = {
  primary: mainThemeValue('lv_btn', 'bg_color'),
  secondary: String(resolveThemeStyle('lv_slider', 'outline_color', 'main', 'edited')),
  card: mainThemeValue('lv_obj', 'bg_color'),
  text: mainThemeValue('lv_obj', 'text_color'),
  textMuted: mainThemeValue('lv_chart', 'text_color', 'ticks'),
  grey: mainThemeValue('lv_obj', 'border_color'),
  radius: Number(mainThemeValue('lv_obj', 'radius')),
  borderWidth: Number(mainThemeValue('lv_obj', 'border_width')),
};

function mainThemeValue(type: string, property: string, part = 'main'): string {
  return String(resolveThemeStyle(type, property, part, 'default'));
}
