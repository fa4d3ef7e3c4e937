import callbackChainsC from '../events/callback-chains.c.hbs?raw';
import zoomAnimationC from '../events/zoom-animation.c.hbs?raw';
import componentC from '../project/component.c.hbs?raw';
import componentH from '../project/component.h.hbs?raw';
import topEventC from '../project/event.c.hbs?raw';
import topEventH from '../project/event.h.hbs?raw';
import screenC from '../project/screen.c.hbs?raw';
import screenH from '../project/screen.h.hbs?raw';
import screenEventC from '../project/screen_event.c.hbs?raw';
import screenEventH from '../project/screen_event.h.hbs?raw';
import uiIdsH from '../project/ui_ids.h.hbs?raw';
import uiInitC from '../project/ui_init.c.hbs?raw';
import uiInitH from '../project/ui_init.h.hbs?raw';
import uiObjectsH from '../project/ui_objects.h.hbs?raw';
import widgetCallbacksC from '../widgets/widget-callbacks.c.hbs?raw';

// What differs between the LVGL versions in nothing but names. Here everything is called as in
// LVGL 8.

export const sharedCoreTemplates = {
  uiObjectsH,
  uiIdsH,
  uiInitH,
  uiInitC,
  topEventH,
  topEventC,
  screenH,
  screenC: withSharedParts(screenC),
  screenEventH,
  screenEventC: withSharedParts(screenEventC),
  componentH,
  componentC: withSharedParts(componentC),
};

export const sharedWidgetTemplates = templatesByType(
  import.meta.glob<string>('../widgets/lv_*.hbs', {
    query: '?raw',
    import: 'default',
    eager: true,
  }),
);

/** The templates of a folder, each named after its widget type. */
export function templatesByType(
  files: Readonly<Record<string, string>>,
): Readonly<Record<string, string>> {
  const nameOf = (path: string) => path.replace(/^.*\/|\.hbs$/g, '');
  return Object.fromEntries(Object.entries(files).map(([path, text]) => [nameOf(path), text]));
}

/**
 * Puts parts in that several templates share, before a template gets its names and line ends, which
 * a rendered value would lack.
 */
function withSharedParts(template: string): string {
  return template
    .replace('{{zoomCallback}}', () => zoomAnimationC.trimEnd())
    .replace('{{callbackChains}}\n', () => callbackChainsC)
    .replace('{{widgetCallbacks}}\n', () => widgetCallbacksC);
}
