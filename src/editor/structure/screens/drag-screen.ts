import type { PointerEvent } from 'react';
import type { Point } from '../../../model/geometry/box.ts';
import { dragItem, type Drop } from '../../controls/drag-item.ts';
import { design } from '../../state/design-store.ts';

export type ScreenView = 'list' | 'grid';

/** Gives a screen another place among the others. */
export function dragScreen(press: PointerEvent<HTMLElement>, id: string, view: ScreenView): void {
  dragItem(press, {
    findDrop: (under, pointer) => findScreenDrop(under, pointer, id, view),
    list: press.currentTarget.parentElement,
  });
}

/** Before or after a screen, by the half of it that the pointer is over. */
function findScreenDrop(
  under: Element,
  { x, y }: Point,
  draggedId: string,
  view: ScreenView,
): Drop | undefined {
  const row = under.closest<HTMLElement>('[data-screen-row]');
  const id = row?.dataset.screenRow;
  if (!row || id === undefined || id === draggedId) return undefined;
  const { left, top, width, height } = row.getBoundingClientRect();
  const isFirstHalf = view === 'grid' ? x < left + width / 2 : y < top + height / 2;
  const placement = isFirstHalf ? 'before' : 'after';
  return {
    marked: [row],
    placement,
    carryOut: () => design.reorderScreens(draggedId, id, placement),
  };
}
