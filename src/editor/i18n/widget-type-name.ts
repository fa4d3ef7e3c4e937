import { currentUiLanguage, tFor } from './texts.ts';

/** In English as LVGL writes a widget type, in other languages as the palette does. */
export function widgetTypeName(
  type: string,
  displayName = type,
  language = currentUiLanguage(),
): string {
  if (language.startsWith('en')) return displayName;
  return tFor(language)(`palette.widgets.${type}`, { defaultValue: displayName });
}
