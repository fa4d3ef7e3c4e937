import { resolveThemeStyle } from '../../../model/lvgl/theme-styles.ts';
import { defaultLvglVersion } from '../../../model/lvgl/versions.ts';

/**
 * The colours of the theme, for what a preview draws on its own account. LVGL has kept them from
 * one major to the next.
 */
export const previewPalette = {
  primary: themeValue('lv_btn', 'bg_color'),
  secondary: themeValue('lv_slider', 'outline_color', 'main', 'edited'),
  card: themeValue('lv_obj', 'bg_color'),
  text: themeValue('lv_obj', 'text_color'),
  textMuted: themeValue('lv_chart', 'text_color', 'ticks'),
  grey: themeValue('lv_obj', 'border_color'),
};

function themeValue(type: string, property: string, part = 'main', state = 'default'): string {
  const display = { versionId: defaultLvglVersion.id };
  return String(resolveThemeStyle(property, { type, part, state }, display));
}
