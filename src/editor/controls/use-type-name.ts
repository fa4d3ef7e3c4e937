import { useUiLanguage } from '../i18n/texts.ts';
import { widgetTypeName } from '../i18n/widget-type-name.ts';
import { useWidgetRegistry } from '../preview/editor-profiles.ts';

/** What the page calls a widget type in its language. */
export function useTypeName(type: string): string {
  const language = useUiLanguage();
  return widgetTypeName(type, useWidgetRegistry().findByType(type)?.displayName, language);
}
