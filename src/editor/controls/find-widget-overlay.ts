/** What lies over a widget on the canvas. */
export function findWidgetOverlay(widgetId: string): Element | null {
  return document.querySelector(`[data-widget-overlay="${CSS.escape(widgetId)}"]`);
}
