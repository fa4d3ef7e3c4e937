const highlight = 'data-drop-target';

/** Shows which container would take what is being dragged; null shows none. */
export function setDropTargetHighlight(widgetId: string | null): void {
  const previous = document.querySelector<HTMLElement>(`[${highlight}]`);
  if (previous?.dataset.widgetOverlay === widgetId) return;
  previous?.removeAttribute(highlight);
  if (widgetId !== null) findWidgetOverlay(widgetId)?.setAttribute(highlight, '');
}

/** What lies over a widget on the canvas. */
export function findWidgetOverlay(widgetId: string): Element | null {
  return document.querySelector(`[data-widget-overlay="${CSS.escape(widgetId)}"]`);
}
