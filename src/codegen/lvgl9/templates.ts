import {
  sharedCoreTemplates,
  sharedWidgetTemplates,
  templatesByType,
} from '../core/templates/shared-templates.ts';
import { TemplateRenderer, withCrLf } from '../core/templates/template-renderer.ts';
import fallback from './fallback.hbs?raw';
import { toLvgl9 } from './names.ts';
import fallbackFontC from './project/fallback_font.c.hbs?raw';

const ownWidgets = templatesByType(
  import.meta.glob<string>('./widgets/*.hbs', { query: '?raw', import: 'default', eager: true }),
);

export const lvgl9TemplateSet = new TemplateRenderer({
  core: withCrLf({ ...translated(sharedCoreTemplates), fallbackFontC }),
  widgets: { ...translated(sharedWidgetTemplates), ...ownWidgets },
  fallback,
});

function translated<Texts extends Readonly<Record<string, string>>>(texts: Texts): Texts {
  const entries = Object.entries(texts).map(([name, text]) => [name, toLvgl9(text)]);
  return Object.fromEntries(entries) as Texts;
}
