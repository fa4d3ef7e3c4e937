import { type DragEvent, useState } from 'react';
import { design } from '../../state/design-store.ts';

export type ScreenView = 'list' | 'grid';

interface DropTarget {
  readonly screenId: string;
  readonly position: 'before' | 'after';
}

/** Lets the user put the screens in another order. */
export function useScreenDrag(view: ScreenView) {
  const [draggedId, setDraggedId] = useState<string>();
  const [target, setTarget] = useState<DropTarget>();
  const end = () => {
    setDraggedId(undefined);
    setTarget(undefined);
  };
  /** For the row of a screen. */
  const rowProps = (screenId: string) => ({
    'data-dragged': screenId === draggedId || undefined,
    'data-drop': target?.screenId === screenId ? target.position : undefined,
    onDragStart(event: DragEvent) {
      event.dataTransfer.effectAllowed = 'move';
      event.dataTransfer.setData('text/plain', screenId);
      setDraggedId(screenId);
    },
    onDragOver(event: DragEvent) {
      if (draggedId === undefined || screenId === draggedId) return setTarget(undefined);
      event.preventDefault();
      const position = dropPosition(event, view);
      if (target?.screenId !== screenId || target.position !== position) {
        setTarget({ screenId, position });
      }
    },
    onDrop(event: DragEvent) {
      event.preventDefault();
      if (draggedId !== undefined && target) {
        design.reorderScreens(draggedId, target.screenId, target.position);
      }
      end();
    },
    onDragEnd: end,
  });
  return rowProps;
}

/** Before or after a row, by the half of it that the pointer is over. */
function dropPosition(event: DragEvent, view: ScreenView): DropTarget['position'] {
  const { left, top, width, height } = event.currentTarget.getBoundingClientRect();
  const isFirstHalf =
    view === 'grid' ? event.clientX < left + width / 2 : event.clientY < top + height / 2;
  return isFirstHalf ? 'before' : 'after';
}
