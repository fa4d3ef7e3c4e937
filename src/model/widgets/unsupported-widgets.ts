import { profileCapabilities } from '../lvgl/profiles.ts';
import type { WidgetTree } from './widget-node.ts';
import { filterWidgetsDeep, walkWidgets } from './widget-tree.ts';

/** Takes out what the LVGL version has no code for, with all below it. */
export function stripUnsupportedWidgets(
  widgets: WidgetTree,
  versionId: string | undefined,
): { widgets: WidgetTree; removedTypes: readonly string[] } {
  const unsupported = new Set<string>(profileCapabilities(versionId).unsupportedWidgets);
  const types = new Set([...walkWidgets(widgets)].map((widget) => widget.type));
  return {
    widgets: filterWidgetsDeep(widgets, (widget) => !unsupported.has(widget.type)),
    removedTypes: [...types].filter((type) => unsupported.has(type)),
  };
}
