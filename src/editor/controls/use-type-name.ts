import { useTexts, useUiLanguage } from '../i18n/texts.ts';
import { useWidgetRegistry } from '../preview/editor-profiles.ts';

/** In English as LVGL writes a widget type, in other languages as the palette does. */
export function useTypeName(type: string): string {
  const t = useTexts();
  const isEnglish = useUiLanguage().startsWith('en');
  const name = useWidgetRegistry().findByType(type)?.displayName ?? type;
  return isEnglish ? name : t(`palette.widgets.${type}`, { defaultValue: name });
}
