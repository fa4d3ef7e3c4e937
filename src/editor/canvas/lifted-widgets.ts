/** Widgets that were taken off the canvas to follow the pointer. */
export interface LiftedWidgets {
  /** By display pixels, from where they were. */
  moveBy(dx: number, dy: number): void;
  putBack(): void;
}

/**
 * Lays copies of the widgets on a layer of their own and hides the originals. However many there
 * are, the browser then moves one picture and draws nothing anew.
 */
export function liftWidgets(ids: ReadonlySet<string>): LiftedWidgets {
  const all = document.querySelectorAll<HTMLElement>('[data-widget-offset]');
  const originals = [...all].filter(({ dataset }) => ids.has(dataset.widgetOffset ?? ''));
  const previews = originals.filter(({ dataset }) => dataset.offsetPos === undefined);
  const layer = document.createElement('div');
  layer.className = 'lifted-widgets';
  layer.append(...previews.map((preview) => preview.cloneNode(true)));
  previews[0]?.parentElement?.append(layer);
  for (const { dataset } of originals) dataset.lifted = '';
  return {
    moveBy(dx, dy) {
      layer.style.transform = `translate(${dx}px, ${dy}px)`;
    },
    putBack() {
      layer.remove();
      for (const { dataset } of originals) delete dataset.lifted;
    },
  };
}
