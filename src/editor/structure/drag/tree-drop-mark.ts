import type { DropPlacement } from '../../../model/geometry/drop-placement.ts';

/** The row of the widget tree with this key, when it is in sight. */
export function findTreeRow(key: string): HTMLElement | null {
  return document.querySelector<HTMLElement>(`[data-tree-row="${CSS.escape(key)}"]`);
}

/** Shows on a row where a drop would put the dragged widget. There is at most one such mark. */
export function markTreeDrop(key?: string, placement: DropPlacement = 'inside'): void {
  const row = key === undefined ? null : findTreeRow(key);
  const marked = document.querySelector<HTMLElement>('[data-tree-row][data-drop]');
  if (marked !== row) marked?.removeAttribute('data-drop');
  row?.setAttribute('data-drop', placement);
}
