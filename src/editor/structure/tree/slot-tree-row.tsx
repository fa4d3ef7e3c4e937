import { useDroppable } from '@dnd-kit/core';
import { File } from 'lucide-react';
import { useDesign } from '../../state/use-design.ts';
import type { DragPayload } from '../drag/drag-payload.ts';
import { TreeRowFrame, type TreeRowProps } from './tree-row-frame.tsx';
import type { PageItem } from './tree-rows.ts';
import { selectItem } from './tree-selection.ts';

/** One page of a tab view, tile view or menu. */
export function SlotTreeRow({ item, row, top, onToggle }: TreeRowProps<PageItem>) {
  const { container, slot, name } = item;
  const page = `${container.id}#${slot}`;
  const isSelected = useDesign((state) => state.selectedSlot === page);
  const data: DragPayload = { source: 'widget-tree-slot', widgetId: container.id, slot };
  const { setNodeRef } = useDroppable({ id: `widget-tree-drop-slot:${page}`, data });
  return (
    <TreeRowFrame
      ref={setNodeRef}
      row={row}
      top={top}
      isSelected={isSelected}
      onToggle={onToggle}
      onClick={() => selectItem(item)}
    >
      <File size={14} />
      <i className="cut" title={name}>
        {name}
      </i>
    </TreeRowFrame>
  );
}
