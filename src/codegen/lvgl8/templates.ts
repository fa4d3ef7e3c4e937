/*
 * Joins the shared templates with those of LVGL 8 into one renderer. The own widgets are spread
 * last, so a template of the same type replaces the shared one.
 */
import {
  sharedCoreTemplates,
  sharedWidgetTemplates,
  templatesByType,
} from '../core/templates/shared-templates.ts';
import { TemplateRenderer, withCrLf } from '../core/templates/template-renderer.ts';
import fallback from './fallback.hbs?raw';
import fallbackFontC from './project/fallback_font.c.hbs?raw';

/**
 * The glob is eager, so the templates are plain text as soon as this module is loaded.
 */
const ownWidgets = templatesByType(
  import.meta.glob<string>('./widgets/*.hbs', { query: '?raw', import: 'default', eager: true }),
);

export const lvgl8TemplateSet = new TemplateRenderer({
  core: withCrLf({ ...sharedCoreTemplates, fallbackFontC }),
  widgets: withCrLf({ ...sharedWidgetTemplates, ...ownWidgets }),
  fallback,
});
