const highlight = 'data-drop-target';

/** Shows which container would take what is being dragged; null shows none. */
export function setDropTargetHighlight(widgetId: string | null): void {
  const previous = document.querySelector<HTMLElement>(`[${highlight}]`);
  if (previous?.dataset.widgetOverlay === widgetId) return;
  previous?.removeAttribute(highlight);
  if (widgetId === null) return;
  const selector = `[data-widget-overlay="${CSS.escape(widgetId)}"]`;
  document.querySelector(selector)?.setAttribute(highlight, '');
}
