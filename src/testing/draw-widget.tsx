/*
 * Renders the preview component of a widget to static markup that a test can compare as a string.
 * drawWidget picks the component by the widget's type and hands it the look that aLook makes.
 */
import { renderToStaticMarkup } from 'react-dom/server';
import { tFor } from '../editor/i18n/texts.ts';
import { type LookContext, WidgetLook } from '../editor/preview/widget-look.ts';
import { widgetPreviews } from '../editor/preview/widget-previews.ts';
import { defaultLvglVersion } from '../model/lvgl/versions.ts';
import { isWidgetType } from '../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../model/widgets/widget-node.ts';

/** The HTML of a widget's preview on a 480 pixel display, with LVGL 8 unless told otherwise. */
export function drawWidget(widget: WidgetNode, context: Partial<LookContext> = {}): string {
  // A type outside the catalogue and a type without a preview both end in the error below.
  const Preview = isWidgetType(widget.type) ? widgetPreviews[widget.type] : undefined;
  if (!Preview) throw new Error(`no preview of ${widget.type}`);
  return renderToStaticMarkup(<Preview widget={widget} look={aLook(widget, context)} />);
}

/**
 * The context is spread last, so a given field replaces its default as a whole: changes from a
 * test take the place of the widget's own.
 */
export function aLook(widget: WidgetNode, context: Partial<LookContext> = {}): WidgetLook {
  return new WidgetLook(widget, {
    resolution: 480,
    versionId: defaultLvglVersion.id,
    state: 'default',
    part: 'main',
    page: 0,
    changes: widget.styleChanges ?? [],
    fonts: {},
    images: new Map(),
    imageSettings: new Map(),
    t: tFor('en-US'),
    ...context,
  });
}
