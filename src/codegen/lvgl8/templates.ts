import { sharedTemplates } from '../core/templates/shared-templates.ts';
import { TemplateRenderer, withCrLf } from '../core/templates/template-renderer.ts';
import fallback from './fallback.hbs?raw';
import componentC from './project/component.c.hbs?raw';
import fallbackFontC from './project/fallback_font.c.hbs?raw';
import screenC from './project/screen.c.hbs?raw';
import screenEventC from './project/screen_event.c.hbs?raw';
import screenEventH from './project/screen_event.h.hbs?raw';
import uiInitC from './project/ui_init.c.hbs?raw';
import uiInitH from './project/ui_init.h.hbs?raw';

export const lvgl8TemplateSet = new TemplateRenderer({
  core: withCrLf({
    ...sharedTemplates,
    uiInitH,
    uiInitC,
    screenC,
    screenEventH,
    screenEventC,
    componentC,
    fallbackFontC,
  }),
  widgets: withCrLf(widgetTemplates()),
  fallback,
});

/** The templates of the folder, each named after its widget type. */
function widgetTemplates(): Record<string, string> {
  const files = import.meta.glob<string>('./widgets/*.hbs', {
    query: '?raw',
    import: 'default',
    eager: true,
  });
  const nameOf = (path: string) => path.replace(/^.*\/|\.hbs$/g, '');
  return Object.fromEntries(Object.entries(files).map(([path, text]) => [nameOf(path), text]));
}
